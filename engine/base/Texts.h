#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/EnumName.h"

namespace engine {

/// Numbers print without a locale: floats with 7 significant digits, doubles with 15, in the shortest form ("10",
/// "0.5", "1E+10"); bools as "True" and "False"; enums by name.
std::string ToText(float number);
std::string ToText(double number);
std::string ToText(bool value);
inline std::string ToText(std::string_view text) { return std::string(text); }
inline std::string ToText(const std::string& text) { return text; }
inline std::string ToText(const char* text) { return text ? text : ""; }
template <class T>
    requires std::is_integral_v<T>
std::string ToText(T number) {
    return std::to_string(number);
}
template <class T>
    requires std::is_enum_v<T>
std::string ToText(T value) {
    return EnumName(value);
}

/// `Format("{0} of {1}", a, b)`: for texts from tables and translations, whatever they hold. An index without an
/// argument stays as it stands; "{{" is a brace. Format digits as in "{0:00}" and "{0:F2}" are understood.
std::string FormatList(std::string_view pattern, const std::vector<std::string>& arguments);
template <class... A>
std::string Format(std::string_view pattern, const A&... arguments) {
    return FormatList(pattern, {ToText(arguments)...});
}

/// A whole number; blanks around it are ignored, anything else or too large a number gives none.
std::optional<int32_t> ParseInt(std::string_view text);
std::optional<int64_t> ParseInt64(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
std::optional<bool> ParseBool(std::string_view text);

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator, bool keepEmpty = true);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);
std::string Lower(std::string_view text);  // ASCII letters only
std::string Upper(std::string_view text);
bool StartsWith(std::string_view text, std::string_view start);
bool EndsWith(std::string_view text, std::string_view end);
bool EqualNoCase(std::string_view a, std::string_view b);

/// UTF-8 to and from other units; broken bytes become U+FFFD.
std::u32string ToCodePoints(std::string_view utf8);
std::u16string ToUtf16(std::string_view utf8);
std::string FromUtf16(std::u16string_view text);
void AppendUtf8(std::string& text, char32_t codePoint);
/// Length in UTF-16 units: what lengths mean in stored files and messages.
size_t Utf16Length(std::string_view utf8);

/// Casts that never overflow: out of range gives the nearest value, NaN gives 0.
int32_t ToInt(double number);
int64_t ToInt64(double number);
/// Halves go to the even neighbour.
int32_t RoundToEven(double number);

}  // namespace engine
