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
    if (text.empty()) text = "";  // the parser wants an address, too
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

JsonNode::JsonNode(const void* from) {
    std::memcpy(element, from, sizeof(simdjson::dom::element));
    switch (Get(element).type()) {
        case element_type::ARRAY: kind = Kind::List; break;
        case element_type::OBJECT: kind = Kind::Map; break;
        case element_type::INT64: kind = Kind::Int; break;
        case element_type::UINT64:
        case element_type::DOUBLE: kind = Kind::Double; break;
        case element_type::STRING: kind = Kind::Text; break;
        case element_type::BOOL: kind = Kind::Bool; break;
        default: break;
    }
}

bool JsonNode::Bool(bool otherwise) const {
    return kind == Kind::Bool ? Get(element).get_bool().value_unsafe() : otherwise;
}
int64_t JsonNode::Int(int64_t otherwise) const {
    if (kind == Kind::Int) return Get(element).get_int64().value_unsafe();
    return kind == Kind::Double ? ToInt64(Double()) : otherwise;
}
double JsonNode::Double(double otherwise) const {
    return kind == Kind::Int || kind == Kind::Double ? Get(element).get_double().value_unsafe() : otherwise;
}
std::string_view JsonNode::Text(std::string_view otherwise) const {
    return kind == Kind::Text ? Get(element).get_string().value_unsafe() : otherwise;
}

JsonNode JsonNode::operator[](std::string_view member) const {
    simdjson::dom::object object;
    simdjson::dom::element value;
    if (kind != Kind::Map || Get(element).get(object) || object.at_key(member).get(value)) return {};
    return JsonNode(&value);
}

namespace {
using MemberIterator = simdjson::dom::object::iterator;
static_assert(sizeof(MemberIterator) == 16 && std::is_trivially_copyable_v<MemberIterator>);

MemberIterator Load(const std::byte* bytes) {
    MemberIterator iterator;
    std::memcpy(static_cast<void*>(&iterator), bytes, sizeof iterator);
    return iterator;
}
void Keep(std::byte* bytes, const MemberIterator& iterator) {
    std::memcpy(bytes, static_cast<const void*>(&iterator), sizeof iterator);
}
}  // namespace

JsonMembers::JsonMembers(JsonNode map) {
    simdjson::dom::object object;
    if (map.kind == JsonNode::Kind::Map && !Get(map.element).get(object)) {
        Keep(first, object.begin());
        Keep(end, object.end());
    } else {
        std::memset(first, 0, sizeof first);
        std::memset(end, 0, sizeof end);
    }
    std::memcpy(next, first, sizeof first);
}

JsonNode JsonMembers::operator[](std::string_view name) {
    const MemberIterator from = Load(next), last = Load(end);
    const auto search = [&](MemberIterator at, const MemberIterator& stop) {
        for (; at != stop; ++at) {
            if (!at.key_equals(name)) continue;
            const element value = at.value();
            Keep(next, ++at);
            return JsonNode(&value);
        }
        return JsonNode();
    };
    const JsonNode found = search(from, last);
    return found.kind != JsonNode::Kind::Null ? found : search(Load(first), from);
}

size_t JsonNode::Count() const {
    if (Type() == Kind::List) return simdjson::dom::array(Get(element)).size();
    if (Type() == Kind::Map) return simdjson::dom::object(Get(element)).size();
    return 0;
}

void JsonNode::WalkItems(void* context, void (*visit)(void*, JsonNode)) const {
    simdjson::dom::array array;
    if (kind != Kind::List || Get(element).get(array)) return;
    for (simdjson::dom::element item : array) visit(context, JsonNode(&item));
}

void JsonNode::WalkMembers(void* context, void (*visit)(void*, std::string_view, JsonNode)) const {
    simdjson::dom::object object;
    if (kind != Kind::Map || Get(element).get(object)) return;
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
    if (!std::isfinite(number)) {
        json += '0';
        return;
    }
    const std::string_view written(buffer, size_t(std::to_chars(buffer, buffer + sizeof buffer, number).ptr - buffer));
    json += written;
    // Readers take digits alone for a whole number, and refuse one of more than 64 bits.
    if (std::abs(number) >= T(9.2e18) && written.find_first_of(".e") == std::string_view::npos) json += ".0";
}
}  // namespace

void AppendJsonNumber(std::string& json, float number) { AppendShortest(json, number); }
void AppendJsonNumber(std::string& json, double number) { AppendShortest(json, number); }

void AppendJsonText(std::string& json, std::string_view text) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string whole;
    if (!simdjson::validate_utf8(text.data(), text.size())) {
        // One text that was cut within a character would make the whole record unreadable.
        whole = FromUtf16(ToUtf16(text));
        text = whole;
    }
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
