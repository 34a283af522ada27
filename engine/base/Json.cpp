#include "engine/base/Json.h"

#include <simdjson.h>

#include <charconv>

namespace engine {

using simdjson::dom::element;
using simdjson::dom::element_type;
static_assert(sizeof(element) <= 16 && std::is_trivially_copyable_v<element>);

namespace {
element Get(const std::byte* bytes) {
    element found;
    std::memcpy(static_cast<void*>(&found), bytes, sizeof found);
    return found;
}
}  // namespace

struct JsonDocument::Parser {
    simdjson::dom::parser parser;
    element root;
};

JsonDocument::JsonDocument() = default;
JsonDocument::~JsonDocument() = default;
JsonDocument::JsonDocument(JsonDocument&&) noexcept = default;
JsonDocument& JsonDocument::operator=(JsonDocument&&) noexcept = default;

bool JsonDocument::Parse(std::string_view text, std::string* error) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    auto next = std::make_unique<Parser>();
    const auto code = next->parser.parse(text.data(), text.size()).get(next->root);
    if (code) {
        if (error) *error = simdjson::error_message(code);
        return false;
    }
    parser = std::move(next);
    return true;
}

JsonNode JsonDocument::Root() const { return parser ? JsonNode(&parser->root) : JsonNode(); }

JsonNode::JsonNode(const void* from) : set(true) { std::memcpy(element, from, sizeof(simdjson::dom::element)); }

JsonNode::Kind JsonNode::Type() const {
    if (!set) return Kind::Null;
    switch (Get(element).type()) {
        case element_type::ARRAY: return Kind::List;
        case element_type::OBJECT: return Kind::Map;
        case element_type::INT64: return Kind::Int;
        case element_type::UINT64:
        case element_type::DOUBLE: return Kind::Double;
        case element_type::STRING: return Kind::Text;
        case element_type::BOOL: return Kind::Bool;
        default: return Kind::Null;
    }
}

bool JsonNode::Bool(bool otherwise) const {
    bool value = otherwise;
    return set && !Get(element).get(value) ? value : otherwise;
}
int64_t JsonNode::Int(int64_t otherwise) const {
    int64_t whole = 0;
    if (!set) return otherwise;
    if (!Get(element).get(whole)) return whole;
    double number = 0;
    return !Get(element).get(number) ? ToInt64(number) : otherwise;
}
double JsonNode::Double(double otherwise) const {
    double number = 0;
    return set && !Get(element).get(number) ? number : otherwise;
}
std::string_view JsonNode::Text(std::string_view otherwise) const {
    std::string_view text;
    return set && !Get(element).get(text) ? text : otherwise;
}

JsonNode JsonNode::operator[](std::string_view member) const {
    simdjson::dom::object object;
    simdjson::dom::element value;
    if (!set || Get(element).get(object) || object.at_key(member).get(value)) return {};
    return JsonNode(&value);
}

size_t JsonNode::Count() const {
    if (Type() == Kind::List) return simdjson::dom::array(Get(element)).size();
    if (Type() == Kind::Map) return simdjson::dom::object(Get(element)).size();
    return 0;
}

void JsonNode::WalkItems(void* context, void (*visit)(void*, JsonNode)) const {
    simdjson::dom::array array;
    if (!set || Get(element).get(array)) return;
    for (simdjson::dom::element item : array) visit(context, JsonNode(&item));
}

void JsonNode::WalkMembers(void* context, void (*visit)(void*, std::string_view, JsonNode)) const {
    simdjson::dom::object object;
    if (!set || Get(element).get(object)) return;
    for (auto [name, value] : object) visit(context, name, JsonNode(&value));
}

std::vector<JsonNode> JsonNode::Items() const {
    std::vector<JsonNode> items;
    EachItem([&](JsonNode item) { items.push_back(item); });
    return items;
}
std::vector<std::pair<std::string_view, JsonNode>> JsonNode::Members() const {
    std::vector<std::pair<std::string_view, JsonNode>> members;
    EachMember([&](std::string_view name, JsonNode node) { members.emplace_back(name, node); });
    return members;
}

namespace {
template <class T>
void AppendShortest(std::string& json, T number) {
    char buffer[64];
    if (std::isfinite(number))
        json.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr);
    else
        json += '0';
}
}  // namespace

void AppendJsonNumber(std::string& json, float number) { AppendShortest(json, number); }
void AppendJsonNumber(std::string& json, double number) { AppendShortest(json, number); }

void AppendJsonText(std::string& json, std::string_view text) {
    static constexpr char digits[] = "0123456789abcdef";
    json += '"';
    for (char c : text) {
        switch (c) {
            case '"': json += "\\\""; break;
            case '\\': json += "\\\\"; break;
            case '\n': json += "\\n"; break;
            case '\r': json += "\\r"; break;
            case '\t': json += "\\t"; break;
            default:
                if (static_cast<unsigned char>(c) < 0x20) {
                    json += "\\u00";
                    json += digits[(c >> 4) & 15];
                    json += digits[c & 15];
                } else {
                    json += c;
                }
        }
    }
    json += '"';
}

}  // namespace engine
