#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Texts.h"

namespace engine {

/// Reads a field from the text that stands in a template: "12", "true", "860 620", "#FF8800", "#FF8800CC", "Center".
/// Numbers of a vector stand apart by blanks or commas. Answers false and leaves the field alone when the text doesn't
/// fit. Assets add their own overloads (a sprite by "atlas/name").
bool ReadField(std::string_view text, bool& into);
bool ReadField(std::string_view text, int& into);
bool ReadField(std::string_view text, int64_t& into);
bool ReadField(std::string_view text, float& into);
bool ReadField(std::string_view text, double& into);
bool ReadField(std::string_view text, std::string& into);
bool ReadField(std::string_view text, Vec2& into);
bool ReadField(std::string_view text, Vec3& into);
bool ReadField(std::string_view text, Vec4& into);
bool ReadField(std::string_view text, Color& into);
template <class T>
    requires std::is_enum_v<T>
bool ReadField(std::string_view text, T& into) {
    auto value = EnumFromName<T>(text);
    if (value) into = *value;
    return value.has_value();
}
/// Lists stand apart by "|".
template <class T>
    requires requires(std::string_view text, T& each) { ReadField(text, each); }
bool ReadField(std::string_view text, std::vector<T>& into) {
    std::vector<T> list;
    if (!text.empty())
        for (const std::string& part : Split(text, '|'))
            if (!ReadField(part, list.emplace_back())) return false;
    into = std::move(list);
    return true;
}

template <class T>
concept TextReadable = requires(std::string_view text, T& into) {
    { ReadField(text, into) } -> std::same_as<bool>;
};

}  // namespace engine
