#include "framework/tools/JsonData.h"

namespace GameFramework::Tools {

JsonData::JsonData(const Value& value) {
    if (value.Is<bool>())
        data = value.Get<bool>();
    else if (value.Is<int>() || value.Is<int64_t>())
        data = value.Int();
    else if (value.Is<float>())
        data = *ParseDouble(ToText(value.Get<float>()));  // 0.1 and not 0.100000001490116
    else if (value.Is<double>())
        data = value.Get<double>();
    else if (value.Is<std::string>())
        data = value.Text();
    else
        throw std::invalid_argument("only numbers, texts and bools are plain JSON values");
}
JsonData::JsonData(List elements) : data(std::move(elements)) {}
JsonData::JsonData(Members members) : data(std::move(members)) {}

const char* JsonData::Type() const {
    static constexpr const char* kinds[] = {
        "", DataType::BOOL, DataType::NUMBER, DataType::NUMBER, DataType::STRING, DataType::ARRAY, DataType::OBJECT};
    return kinds[data.index()];
}

void JsonData::SetValue(const std::string& name, JsonData child) {
    if (!std::holds_alternative<Members>(data)) data = Members();
    auto& members = std::get<Members>(data);
    auto found = std::find_if(members.begin(), members.end(), [&](const Member& each) { return each.name == name; });
    if (found != members.end())
        found->value = std::move(child);
    else
        members.push_back({name, std::move(child)});
}

const JsonData* JsonData::Get(std::string_view member, size_t* hint) const {
    const Members& members = GetMembers();
    const size_t start = hint && *hint < members.size() ? *hint : 0;
    for (size_t i = 0; i < members.size(); ++i) {
        const size_t place = (start + i) % members.size();
        if (members[place].name != member) continue;
        if (hint) *hint = place + 1;
        return members[place].value.IsNothing() ? nullptr : &members[place].value;
    }
    return nullptr;
}

const JsonData* JsonData::Get(size_t element) const {
    const List& list = GetList();
    return element < list.size() ? &list[element] : nullptr;
}

const JsonData::List& JsonData::GetList() const {
    static const List none;
    const List* list = std::get_if<List>(&data);
    return list ? *list : none;
}

const JsonData::Members& JsonData::GetMembers() const {
    static const Members none;
    const Members* members = std::get_if<Members>(&data);
    return members ? *members : none;
}

std::string JsonData::ToString() const {
    return std::visit(
        [](const auto& value) -> std::string {
            if constexpr (requires { ToText(value); })
                return ToText(value);
            else
                return {};
        },
        data);
}

bool JsonData::ToBool() const {
    const bool* value = std::get_if<bool>(&data);
    return value ? *value : EqualNoCase(ToString(), "true");
}

int64_t JsonData::ToInt64(int64_t least, int64_t most) const {
    if (IsNothing()) return 0;
    const int64_t* whole = std::get_if<int64_t>(&data);
    const auto number = whole ? *whole : ParseInt64(ToString());
    if (!number || *number < least || *number > most) throw std::invalid_argument("not a whole number of this size");
    return *number;
}

double JsonData::ToDouble() const {
    if (IsNothing()) return 0;
    if (const double* number = std::get_if<double>(&data)) return *number;
    if (const auto number = ParseDouble(ToString())) return *number;
    throw std::invalid_argument("not a number");
}

Value JsonData::ToValue() const {
    const std::string_view type = Type();
    if (type == DataType::ARRAY) return GetList();
    if (type == DataType::BOOL) return ToBool();
    if (type == DataType::NUMBER) return ToFloat();
    return ToString();
}

}  // namespace GameFramework::Tools
