#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "framework/tools/JsonData.h"

namespace GameFramework::Tools {

/// The framework's own JSON, for records that were always stored in it. It differs from standard JSON: number keys
/// stand bare ({1:"a"}), an enum is {"value__":2}, null elements of a list get lost, and texts escape nothing but
/// quotes and line breaks. New records use `engine::ToJson`.
///
/// Fields are int, int64, float, double, bool, text, enum, structs with FIELDS, lists, maps, and optionals of these.
class Json {
public:
    template <class T>
    static std::string ToJson(const T& value) {
        std::string json;
        Write(json, value);
        return WholeCharacters(std::move(json));
    }
    static std::string ToJson(const JsonData& data);

    /// None for a text that doesn't begin with "{" or "[" or can't be read.
    static std::optional<JsonData> ToObject(std::string_view text);
    /// Throws where a member doesn't fit its field ("abc" into a number).
    template <class T>
    static std::optional<T> ToObject(std::string_view text) {
        const auto data = ToObject(text);
        if (!data) return std::nullopt;
        return GetT<T>(*data);
    }
    /// Members that are missing or null keep their defaults; unknown ones are ignored.
    template <class T>
    static T GetT(const JsonData& data) {
        T value{};
        Read(data, value);
        return value;
    }

private:
    template <class T>
    static constexpr bool isNumber = std::is_same_v<T, int32_t> || std::is_same_v<T, int64_t> ||
                                     std::is_same_v<T, float> || std::is_same_v<T, double>;
    template <class T>
    static constexpr bool isMap = requires { typename T::mapped_type; } || requires(T map) { map.Keys(); };
    template <class T>
    static constexpr bool isOptional = requires(T value) {
        value.has_value();
        value.emplace();
    };

    /// One text that was cut within a character would make the whole record unreadable.
    static std::string WholeCharacters(std::string json);
    static void WriteText(std::string& json, std::string_view text);
    static void WriteName(std::string& json, std::string_view name);
    static void WriteData(std::string& json, const JsonData& data);

    template <class T>
    static void Write(std::string& json, const T& value);
    template <class T>
    static void Read(const JsonData& data, T& into);
};

template <class T>
void Json::Write(std::string& json, const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        json += value ? "true" : "false";
    } else if constexpr (isNumber<T>) {
        json += ToText(value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        WriteText(json, value);
    } else if constexpr (std::is_enum_v<T>) {
        json += "{\"value__\":" + std::to_string(static_cast<int64_t>(value)) + '}';
    } else if constexpr (isOptional<T>) {
        if (value)
            Write(json, *value);
        else
            json += "null";
    } else if constexpr (HasFields<T>) {
        json += '{';
        bool first = true;
        VisitFields(value, [&](std::string_view name, const auto& field) {
            if (!std::exchange(first, false)) json += ',';
            json += '"', json += name, json += "\":";
            Write(json, field);
        });
        json += '}';
    } else if constexpr (isMap<T>) {
        json += '{';
        bool first = true;
        for (const auto& [key, each] : value) {
            if constexpr (isOptional<std::remove_cvref_t<decltype(each)>>)
                if (!each) continue;  // as it reads back
            if (!std::exchange(first, false)) json += ',';
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(key)>, std::string>)
                WriteName(json, key);
            else
                Write(json, key);
            json += ':';
            Write(json, each);
        }
        json += '}';
    } else {
        static_assert(
            requires { value.begin(); }, "a field of this type can't be stored");
        json += '[';
        bool first = true;
        for (const auto& each : value) {
            if (!std::exchange(first, false)) json += ',';
            Write(json, static_cast<const typename T::value_type&>(each));
        }
        json += ']';
    }
}

template <class T>
void Json::Read(const JsonData& data, T& into) {
    if constexpr (std::is_same_v<T, bool>) {
        into = data.ToBool();
    } else if constexpr (std::is_same_v<T, int32_t>) {
        into = data.ToInt();
    } else if constexpr (std::is_same_v<T, int64_t>) {
        into = data.ToInt64();
    } else if constexpr (isNumber<T>) {
        into = static_cast<T>(data.ToDouble());
    } else if constexpr (std::is_same_v<T, std::string>) {
        into = data.ToString();
    } else if constexpr (std::is_enum_v<T>) {
        if (const JsonData* number = data.Get("value__")) into = static_cast<T>(number->ToInt64());
    } else if constexpr (isOptional<T>) {
        Read(data, into.emplace());
    } else if constexpr (HasFields<T>) {
        size_t hint = 0;
        VisitFields(into, [&](std::string_view name, auto& field) {
            if (const JsonData* member = data.Get(name, &hint)) Read(*member, field);
        });
    } else if constexpr (isMap<T>) {
        if (data.GetMembers().empty()) return;
        into = T();
        for (const auto& [name, value] : data.GetMembers()) {
            if (value.IsNothing()) continue;
            using Key = std::remove_cvref_t<decltype(into.begin()->first)>;
            Key key;
            Read(JsonData(Value(name)), key);
            Read(value, into[key]);
        }
    } else {
        into = T();
        if constexpr (requires { into.reserve(1); }) into.reserve(data.Count());
        size_t place = 0;
        for (const JsonData& element : data.GetList()) {
            if constexpr (requires { into.push_back({}); })
                into.push_back(GetT<typename T::value_type>(element));
            else if (place < into.size())  // std::array
                Read(element, into[place++]);
        }
        (void)place;
    }
}

}  // namespace GameFramework::Tools
