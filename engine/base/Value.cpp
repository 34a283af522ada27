#include "engine/base/Value.h"

namespace engine {

namespace {
template <class... F>
struct Overloaded : F... {
    using F::operator()...;
};
template <class... F>
Overloaded(F...) -> Overloaded<F...>;
}  // namespace

std::string Value::Text() const {
    return std::visit(
        Overloaded{[](std::monostate) { return std::string(); }, [](const Enum& value) { return value.name; },
                   [](const Ref<Object>& object) { return object ? ClassNameOf(*object) : std::string(); },
                   [](const std::any& value) { return ClassNameOf(value.type()); },
                   [](const auto& value) { return ToText(value); }},
        data);
}

int64_t Value::Int(int64_t otherwise) const {
    return std::visit(
        Overloaded{[](bool value) { return static_cast<int64_t>(value); },
                   [](int32_t value) { return static_cast<int64_t>(value); }, [](int64_t value) { return value; },
                   [](float value) { return ToInt64(value); }, [](double value) { return ToInt64(value); },
                   [](const Enum& value) { return value.number; },
                   [&](const std::string& text) {
                       if (auto whole = ParseInt64(text)) return *whole;
                       auto number = ParseDouble(text);
                       return number ? ToInt64(*number) : otherwise;
                   },
                   [&](const auto&) { return otherwise; }},
        data);
}

double Value::Number(double otherwise) const {
    if (auto* value = std::get_if<float>(&data)) return *value;
    if (auto* value = std::get_if<double>(&data)) return *value;
    if (auto* text = std::get_if<std::string>(&data)) return ParseDouble(*text).value_or(otherwise);
    if (std::holds_alternative<std::monostate>(data) || std::holds_alternative<std::any>(data) ||
        std::holds_alternative<Ref<Object>>(data))
        return otherwise;
    return static_cast<double>(Int());
}

bool Value::Bool(bool otherwise) const {
    if (auto* text = std::get_if<std::string>(&data)) {
        if (auto value = ParseBool(*text)) return *value;
        auto number = ParseDouble(*text);
        return number ? *number != 0 : otherwise;
    }
    if (std::holds_alternative<Ref<Object>>(data)) return !IsNull();
    return Number(otherwise) != 0;
}

const Value& Args::operator[](size_t place) const {
    static const Value none;
    return place < values.size() ? values[place] : none;
}

}  // namespace engine
