#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

namespace detail {

// Enumerators are looked for from -1 to 254, which covers every enum that prints its names.
using EnumNames = std::array<std::string_view, 256>;

/// The names in a signature that ends "V = <Colour::Red, (Colour)1, ...>]"; empty for numbers without one.
EnumNames ReadEnumNames(std::string_view signature);
inline std::string_view NameAt(const EnumNames& names, int64_t number) {
    return number >= -1 && number < 255 ? names[static_cast<size_t>(number + 1)] : std::string_view();
}

template <class E, E... V>
std::string_view EnumSignature() {
    return __PRETTY_FUNCTION__;
}

template <class E>
const EnumNames& NamesOf() {
    static const EnumNames names = []<int... I>(std::integer_sequence<int, I...>) {
        return ReadEnumNames(EnumSignature<E, static_cast<E>(I - 1)...>());
    }(std::make_integer_sequence<int, 256>());
    return names;
}

}  // namespace detail

/// The enumerator's name, or its number where it has none. Enums need a fixed underlying type (`enum X : int`).
template <class E>
std::string EnumName(E value) {
    const auto number = static_cast<int64_t>(value);
    const std::string_view name = detail::NameAt(detail::NamesOf<E>(), number);
    return name.empty() ? std::to_string(number) : std::string(name);
}

template <class E>
std::optional<E> EnumFromName(std::string_view name) {
    const auto& names = detail::NamesOf<E>();
    const auto found = std::find(names.begin(), names.end(), name);
    if (name.empty() || found == names.end()) return std::nullopt;
    return static_cast<E>(static_cast<int>(found - names.begin()) - 1);
}

/// Whether a number from a file or the net names an enumerator.
template <class E>
bool EnumHas(int64_t number) {
    return !detail::NameAt(detail::NamesOf<E>(), number).empty();
}

}  // namespace engine
