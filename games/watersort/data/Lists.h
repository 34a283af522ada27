#pragma once
#include "engine/base/Base.h"

namespace DrombPuzzle {

/// Records keep much as short lists: levels that are won, chests that wait.
template <class T>
bool Contains(const std::vector<T>& list, const std::type_identity_t<T>& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}
template <class T>
void AddOnce(std::vector<T>& list, const std::type_identity_t<T>& value) {
    if (!Contains(list, value)) list.push_back(value);
}

/// A part of a text that was split; damaged ones lack some.
inline std::string TextAt(const std::vector<std::string>& parts, size_t place) {
    return place < parts.size() ? parts[place] : "";
}
inline int NumberAt(const std::vector<std::string>& parts, size_t place) {
    return ParseInt(TextAt(parts, place)).value_or(0);
}

}  // namespace DrombPuzzle
