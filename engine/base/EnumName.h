#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

namespace detail {

template <class E, E V>
constexpr std::string_view RawEnumName() {
    std::string_view text = __PRETTY_FUNCTION__;
    const size_t begin = text.find("V = ") + 4;
    text = text.substr(begin, text.rfind(']') - begin);
    // A number without a name reads "(Colour)7".
    const size_t last = text.find_last_of(":)") + 1;
    if (last >= text.size() || text[last] == '-' || (text[last] >= '0' && text[last] <= '9')) return {};
    return text.substr(last);
}

// Enumerators are looked for from -1 to 254, which covers every enum that prints its names.
template <class E>
inline constexpr auto enumNames = []<size_t... I>(std::index_sequence<I...>) {
    return std::array<std::string_view, sizeof...(I)>{RawEnumName<E, static_cast<E>(static_cast<int>(I) - 1)>()...};
}(std::make_index_sequence<256>());

}  // namespace detail

/// The enumerator's name, or its number where it has none. Enums need a fixed underlying type (`enum X : int`).
template <class E>
std::string EnumName(E value) {
    const auto number = static_cast<int64_t>(value);
    if (number >= -1 && number < 255 && !detail::enumNames<E>[static_cast<size_t>(number + 1)].empty())
        return std::string(detail::enumNames<E>[static_cast<size_t>(number + 1)]);
    return std::to_string(number);
}

template <class E>
std::optional<E> EnumFromName(std::string_view name) {
    for (size_t i = 0; i < detail::enumNames<E>.size(); ++i)
        if (!name.empty() && detail::enumNames<E>[i] == name) return static_cast<E>(static_cast<int>(i) - 1);
    return std::nullopt;
}

/// Whether a number from a file or the net names an enumerator.
template <class E>
bool EnumHas(int64_t number) {
    return number >= -1 && number < 255 && !detail::enumNames<E>[static_cast<size_t>(number + 1)].empty();
}

}  // namespace engine
