#pragma once
#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Texts.h"

namespace engine {

/// A place in a parsed document; cheap to copy, valid while the document lives. A missing member reads as null.
class JsonNode {
public:
    enum class Kind : uint8_t { Null, Bool, Int, Double, Text, List, Map };

    JsonNode() = default;
    Kind Type() const { return kind; }
    bool IsNull() const { return kind == Kind::Null; }
    bool Bool(bool otherwise = false) const;
    int64_t Int(int64_t otherwise = 0) const;  // a double is cut off
    double Double(double otherwise = 0) const;
    std::string_view Text(std::string_view otherwise = {}) const;

    JsonNode operator[](std::string_view member) const;
    size_t Count() const;
    std::vector<JsonNode> Items() const;
    std::vector<std::pair<std::string_view, JsonNode>> Members() const;

    /// Walks without building a list: `visit(item)` and `visit(name, node)`.
    template <class F>
    void EachItem(F&& visit) const {
        WalkItems(&visit, [](void* f, JsonNode item) { (*static_cast<std::remove_reference_t<F>*>(f))(item); });
    }
    template <class F>
    void EachMember(F&& visit) const {
        WalkMembers(&visit, [](void* f, std::string_view name, JsonNode node) {
            (*static_cast<std::remove_reference_t<F>*>(f))(name, node);
        });
    }

private:
    friend class JsonDocument;
    friend class JsonMembers;
    explicit JsonNode(const void* element);
    void WalkItems(void* context, void (*visit)(void*, JsonNode)) const;
    void WalkMembers(void* context, void (*visit)(void*, std::string_view, JsonNode)) const;
    alignas(8) std::byte element[16];
    Kind kind = Kind::Null;
};

/// Finds members of one node by name; fastest when they are asked for in the order in which they stand there.
class JsonMembers {
public:
    explicit JsonMembers(JsonNode map);
    JsonNode operator[](std::string_view name);

private:
    alignas(8) std::byte first[16], next[16], end[16];
};

class JsonDocument {
public:
    JsonDocument();
    ~JsonDocument();
    JsonDocument(JsonDocument&&) noexcept;
    JsonDocument& operator=(JsonDocument&&) noexcept;

    /// Answers whether the text is JSON as a whole; `error` says what is wrong.
    bool Parse(std::string_view text, std::string* error = nullptr);
    JsonNode Root() const;

private:
    struct Parser;
    std::unique_ptr<Parser> parser;
};

void AppendJsonText(std::string& json, std::string_view text);  // quoted and escaped
/// The shortest text that reads back as the same number; 0 for what JSON doesn't know.
void AppendJsonNumber(std::string& json, float number);
void AppendJsonNumber(std::string& json, double number);

namespace detail {
template <class V>
struct IsOptional : std::false_type {};
template <class U>
struct IsOptional<std::optional<U>> : std::true_type {};
}  // namespace detail

/// Reads what fits; a value of the wrong kind leaves the field as it is. Structs read their FIELDS by exact name:
/// missing members keep their defaults, unknown ones are ignored, null keeps the default.
template <class T>
void ReadJson(JsonNode node, T& into) {
    using Kind = JsonNode::Kind;
    const Kind kind = node.Type();
    if (kind == Kind::Null) return;
    if constexpr (std::is_same_v<T, bool>) {
        if (kind == Kind::Bool) into = node.Bool();
    } else if constexpr (std::is_enum_v<T>) {
        if (kind == Kind::Int) into = static_cast<T>(node.Int());
    } else if constexpr (std::is_integral_v<T>) {
        const int64_t number = node.Int();
        const bool fits = sizeof(T) == 8 || (number >= static_cast<int64_t>(std::numeric_limits<T>::min()) &&
                                             number <= static_cast<int64_t>(std::numeric_limits<T>::max()));
        if ((kind == Kind::Int || kind == Kind::Double) && fits) into = static_cast<T>(number);
    } else if constexpr (std::is_floating_point_v<T>) {
        if (kind == Kind::Int || kind == Kind::Double) into = static_cast<T>(node.Double());
    } else if constexpr (std::is_same_v<T, std::string>) {
        if (kind == Kind::Text) into = node.Text();
    } else if constexpr (detail::IsOptional<T>::value) {
        ReadJson(node, into.emplace());
    } else if constexpr (HasFields<T>) {
        if (kind != Kind::Map) return;
        JsonMembers members(node);
        VisitFields(into, [&](std::string_view name, auto& field) { ReadJson(members[name], field); });
    } else if constexpr (
        requires { typename T::mapped_type; } || requires(T map) { map.Keys(); }) {
        if (kind != Kind::Map) return;
        into = T();
        node.EachMember([&](std::string_view name, JsonNode value) {
            if constexpr (requires(T map) { map.Keys(); }) {
                using K = typename decltype(into.Keys())::value_type;
                if constexpr (std::is_same_v<K, std::string>)
                    ReadJson(value, into[std::string(name)]);
                else if (auto key = ParseInt64(name))
                    ReadJson(value, into[static_cast<K>(*key)]);
            } else {
                using K = typename T::key_type;
                if constexpr (std::is_same_v<K, std::string>)
                    ReadJson(value, into[std::string(name)]);
                else if (auto key = ParseInt64(name))
                    ReadJson(value, into[static_cast<K>(*key)]);
            }
        });
    } else if constexpr (requires { std::tuple_size<T>::value; }) {  // std::array
        size_t place = 0;
        node.EachItem([&](JsonNode item) {
            if (place < into.size()) ReadJson(item, into[place++]);
        });
    } else {
        if (kind != Kind::List) return;
        into.clear();
        into.reserve(node.Count());
        node.EachItem([&](JsonNode item) {
            if constexpr (std::is_same_v<T, std::vector<bool>>)
                into.push_back(item.Bool());
            else
                ReadJson(item, into.emplace_back());
        });
    }
}

template <class T>
void WriteJson(std::string& json, const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        json += value ? "true" : "false";
    } else if constexpr (std::is_enum_v<T>) {
        json += std::to_string(static_cast<int64_t>(value));
    } else if constexpr (std::is_arithmetic_v<T>) {
        if constexpr (std::is_floating_point_v<T>)
            AppendJsonNumber(json, value);
        else
            json += std::to_string(value);
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        AppendJsonText(json, value);
    } else if constexpr (detail::IsOptional<T>::value) {
        if (value)
            WriteJson(json, *value);
        else
            json += "null";
    } else if constexpr (HasFields<T>) {
        json += '{';
        VisitFields(value, [&](std::string_view name, const auto& field) {
            if (json.back() != '{') json += ',';
            AppendJsonText(json, name);
            json += ':';
            WriteJson(json, field);
        });
        json += '}';
    } else if constexpr (
        requires { typename T::mapped_type; } || requires(T map) { map.Keys(); }) {
        json += '{';
        for (const auto& [key, each] : value) {
            if (json.back() != '{') json += ',';
            AppendJsonText(json, ToText(key));
            json += ':';
            WriteJson(json, each);
        }
        json += '}';
    } else {
        json += '[';
        bool first = true;
        for (const auto& each : value) {
            if (!std::exchange(first, false)) json += ',';
            WriteJson(json, static_cast<const std::remove_cvref_t<decltype(each)>&>(each));
        }
        json += ']';
    }
}

/// Broken input answers false and changes nothing.
template <class T>
bool FromJson(std::string_view text, T& into, std::string* error = nullptr) {
    JsonDocument document;
    if (!document.Parse(text, error)) return false;
    T read = into;
    ReadJson(document.Root(), read);
    into = std::move(read);
    return true;
}

template <class T>
std::string ToJson(const T& value) {
    std::string json;
    WriteJson(json, value);
    return json;
}

}  // namespace engine
