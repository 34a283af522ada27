/*
 * Turns values into text and back, fills patterns, and converts between UTF-8, UTF-16 and code
 * points. FormatList copies a pattern and passes an argument that has a shape to Shaped, which
 * reads it back as a number and prints it anew through Fixed. The number parsers share Parse,
 * which trims the text and then insists on using all of it. ToUtf16 and Utf16Length both decode
 * through ToCodePoints, so they agree on broken input.
 */
#include "engine/base/Texts.h"

#include <charconv>

namespace engine {

namespace {

std::string General(double number, int digits) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    // Negative zero is caught here too and prints without a sign.
    if (number == 0) return "0";
    char buffer[64];
    auto [end, error] = std::to_chars(buffer, buffer + sizeof buffer, number, std::chars_format::general, digits);
    std::string text(buffer, end);
    for (char& c : text)
        if (c == 'e') c = 'E';
    return text;
}

/// Rounded half away from zero on the 15 digits that a number really has, as people expect of prices and percentages.
std::string Fixed(double number, int decimals) {
    // Expects a finite number that isn't negative; Shaped sees to both. For 1.005 with 2 decimals,
    // whole is 1 and 14 decimals are printed: "1.00500000000000". The digit after the kept "1.00"
    // is 5, so the result is "1.01", though the stored double lies just below 1.005.
    const int whole = number >= 1 ? static_cast<int>(std::log10(number)) + 1 : 1;
    // The largest double has 309 whole digits; a point and 30 decimals still fit.
    char buffer[400];
    const auto end =
        std::to_chars(buffer, buffer + sizeof buffer, number, std::chars_format::fixed, std::max(decimals, 15 - whole))
            .ptr;
    std::string text(buffer, end);
    const size_t point = std::min(text.find('.'), text.size()),
                 keep = point + (decimals ? static_cast<size_t>(decimals) + 1 : 0);
    // Without decimals the point is cut off as well, so the deciding digit is the one behind it:
    // 2.5 gives "3".
    const size_t next = decimals ? keep : point + 1;
    const bool up = next < text.size() && text[next] >= '5';
    text.resize(std::min(keep, text.size()));
    if (!up) return text;
    // Carries to the left: 9.996 with 2 decimals is cut to "9.99", turns into "0.00" and gets its
    // leading 1 below, "10.00".
    for (size_t i = text.size(); i-- > 0;) {
        if (text[i] == '.') continue;
        if (text[i]++ != '9') return text;
        text[i] = '0';
    }
    return "1" + text;
}

// "{0:00}" pads whole digits, "{0:0.00}" and "{0:F2}" fix the decimals, "{0:N0}" groups by thousands.
std::string Shaped(const std::string& argument, std::string_view shape) {
    // Arguments arrive as finished text; one that is no number is passed through unshaped.
    const auto number = ParseDouble(argument);
    if (!number || shape.empty()) return argument;
    const char kind = static_cast<char>(std::toupper(static_cast<unsigned char>(shape[0])));
    int decimals = 0;
    size_t whole = 1;
    if (kind == 'F' || kind == 'N' || kind == 'D') {
        // Missing or unreadable digits give 2 decimals for F and N, and a width of 1 for D. "D5"
        // turns 42 into "00042".
        const int digits = ParseInt(shape.substr(1)).value_or(kind == 'D' ? 1 : 2);
        if (kind == 'D')
            whole = static_cast<size_t>(std::clamp(digits, 1, 40));
        else
            decimals = std::clamp(digits, 0, 30);
    } else if (shape.find_first_not_of("0.#") == std::string_view::npos) {
        // Zeros before the point set the least number of whole digits; each character after it
        // allows one decimal.
        const size_t point = shape.find('.');
        const std::string_view front = shape.substr(0, point);
        whole = static_cast<size_t>(std::count(front.begin(), front.end(), '0'));
        if (point != std::string_view::npos)
            decimals = static_cast<int>(std::min<size_t>(30, shape.size() - point - 1));
    } else {
        return argument;
    }
    // Infinity and NaN parse as numbers but have no digits to shape.
    if (!std::isfinite(*number)) return argument;
    std::string text = Fixed(std::abs(*number), decimals);
    size_t front = std::min(text.find('.'), text.size());
    if (front < whole) text.insert(0, whole - front, '0'), front = whole;
    // Works from the right, so places still to come don't shift: 1234567 becomes "1234,567", then
    // "1,234,567".
    if (kind == 'N')
        for (ptrdiff_t at = static_cast<ptrdiff_t>(front) - 3; at > 0; at -= 3)
            text.insert(static_cast<size_t>(at), ",");
    // With "0.##", 1.50 becomes "1.5" and 2.00 becomes "2". The test for a point protects the
    // zeros of a number like 100.
    if (shape.find('#') != std::string_view::npos && text.find('.') != std::string::npos) {
        while (text.back() == '0') text.pop_back();
        if (text.back() == '.') text.pop_back();
    }
    // The sign comes last, so padding and grouping don't count it, and -0.001 rounded to "0.00"
    // gets none.
    if (*number < 0 && text.find_first_not_of("0.,") != std::string::npos) text.insert(0, "-");
    return text;
}

template <class T>
std::optional<T> Parse(std::string_view text) {
    text = Trim(text);
    // from_chars accepts no plus sign. One is removed, but "+-5" keeps its plus and fails.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Stopping early, as in "12a", counts as a failure, and so does a number out of range.
    if (error != std::errc() || end != text.data() + text.size() || text.empty()) return std::nullopt;
    return number;
}

}  // namespace

std::string ToText(float number) { return General(number, 7); }
std::string ToText(double number) { return General(number, 15); }
std::string ToText(bool value) { return value ? "True" : "False"; }

std::string FormatList(std::string_view pattern, const std::vector<std::string>& arguments) {
    std::string text;
    for (size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        // Doubled closing braces shrink to one as well; a single one is copied as it stands.
        if ((c == '{' || c == '}') && i + 1 < pattern.size() && pattern[i + 1] == c) {
            text += c, ++i;
            continue;
        }
        const size_t end = c == '{' ? pattern.find('}', i) : std::string_view::npos;
        if (end != std::string_view::npos) {
            const std::string_view inside = pattern.substr(i + 1, end - i - 1);
            const size_t colon = inside.find(':');
            const auto index = ParseInt(inside.substr(0, colon));
            // On a name or an index out of range only the brace is copied, and the loop goes on
            // with the text behind it.
            if (index && *index >= 0 && static_cast<size_t>(*index) < arguments.size()) {
                const std::string& argument = arguments[static_cast<size_t>(*index)];
                text += colon == std::string_view::npos ? argument : Shaped(argument, inside.substr(colon + 1));
                // Continues behind the closing brace; the inserted argument isn't scanned, so
                // braces in it stay.
                i = end;
                continue;
            }
        }
        text += c;
    }
    return text;
}

std::optional<int32_t> ParseInt(std::string_view text) { return Parse<int32_t>(text); }
std::optional<int64_t> ParseInt64(std::string_view text) { return Parse<int64_t>(text); }
std::optional<double> ParseDouble(std::string_view text) { return Parse<double>(text); }
std::optional<bool> ParseBool(std::string_view text) {
    text = Trim(text);
    if (EqualNoCase(text, "true")) return true;
    if (EqualNoCase(text, "false")) return false;
    return std::nullopt;
}

// The result is a view into the given text and must not outlive it.
std::string_view Trim(std::string_view text) {
    static constexpr std::string_view blanks = " \t\r\n\v\f";
    const size_t begin = text.find_first_not_of(blanks);
    if (begin == std::string_view::npos) return {};
    return text.substr(begin, text.find_last_not_of(blanks) - begin + 1);
}

std::vector<std::string> Split(std::string_view text, char separator, bool keepEmpty) {
    std::vector<std::string> parts;
    // The end itself counts as a start, so "a,b," gives "a", "b" and an empty part, and an empty
    // text gives one empty part. Without keepEmpty these are left out.
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find(separator, begin), text.size());
        if (keepEmpty || end > begin) parts.emplace_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return parts;
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string text;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, so a later part equal to the first still gets its
        // separator.
        if (&part != &parts.front()) text += separator;
        text += part;
    }
    return text;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
    // An empty search text would be found at the same place forever.
    if (what.empty()) return std::string(text);
    std::string result;
    for (size_t at = 0;;) {
        const size_t found = text.find(what, at);
        result += text.substr(at, found - at);
        if (found == std::string_view::npos) return result;
        result += with;
        // Goes on behind the match in the source, so replacing "a" with "aa" comes to an end.
        at = found + what.size();
    }
}

std::string Lower(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 32);
    return result;
}
std::string Upper(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 32);
    return result;
}
bool StartsWith(std::string_view text, std::string_view start) { return text.starts_with(start); }
bool EndsWith(std::string_view text, std::string_view end) { return text.ends_with(end); }
bool EqualNoCase(std::string_view a, std::string_view b) { return a.size() == b.size() && Lower(a) == Lower(b); }

std::u32string ToCodePoints(std::string_view utf8) {
    std::u32string points;
    points.reserve(utf8.size());
    for (size_t i = 0; i < utf8.size();) {
        const auto lead = static_cast<unsigned char>(utf8[i]);
        // Continuation bytes, and leads that could only begin an overlong or too large code, get
        // length 0.
        const int length = lead < 0x80                   ? 1
                           : lead >= 0xC2 && lead < 0xE0 ? 2
                           : lead >= 0xE0 && lead < 0xF0 ? 3
                           : lead >= 0xF0 && lead < 0xF5 ? 4
                                                         : 0;
        // Keeps the payload bits of the lead: 5, 4 or 3 for lengths 2, 3 and 4. The bytes E2 82 AC
        // give 2, then 0x82, then 0x20AC.
        char32_t point = length == 1 ? lead : length ? lead & (0xFF >> (length + 1)) : 0;
        int read = 1;
        for (; read < length && i + static_cast<size_t>(read) < utf8.size(); ++read) {
            const auto next = static_cast<unsigned char>(utf8[i + static_cast<size_t>(read)]);
            // The byte that breaks the sequence isn't consumed: C3 41 gives U+FFFD and then "A".
            if ((next & 0xC0) != 0x80) break;
            point = (point << 6) | (next & 0x3F);
        }
        // The smallest code point that needs each length; anything below is an overlong form, such
        // as E0 80 80.
        static constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
        if (length == 0 || read < length || point < least[length] || point > 0x10FFFF ||
            (point >= 0xD800 && point < 0xE000))
            point = 0xFFFD;
        points += point;
        i += static_cast<size_t>(read);
    }
    return points;
}

// Doesn't check the code point; surrogates have to be replaced before the call, as FromUtf16 does.
void AppendUtf8(std::string& text, char32_t c) {
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += static_cast<char>(0xC0 | (c >> 6));
        text += static_cast<char>(0x80 | (c & 0x3F));
    } else if (c < 0x10000) {
        text += static_cast<char>(0xE0 | (c >> 12));
        text += static_cast<char>(0x80 | ((c >> 6) & 0x3F));
        text += static_cast<char>(0x80 | (c & 0x3F));
    } else {
        text += static_cast<char>(0xF0 | (c >> 18));
        text += static_cast<char>(0x80 | ((c >> 12) & 0x3F));
        text += static_cast<char>(0x80 | ((c >> 6) & 0x3F));
        text += static_cast<char>(0x80 | (c & 0x3F));
    }
}

std::u16string ToUtf16(std::string_view utf8) {
    std::u16string text;
    for (char32_t c : ToCodePoints(utf8)) {
        if (c < 0x10000) {
            text += static_cast<char16_t>(c);
        } else {
            // U+1F600 less 0x10000 is 0xF600; its upper bits give D83D and its lower ten DE00.
            text += static_cast<char16_t>(0xD800 + ((c - 0x10000) >> 10));
            text += static_cast<char16_t>(0xDC00 + ((c - 0x10000) & 0x3FF));
        }
    }
    return text;
}

std::string FromUtf16(std::u16string_view text) {
    std::string utf8;
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t c = text[i];
        // A high half counts only with a low half right behind it, which is consumed here; a lone
        // half becomes U+FFFD.
        if (c >= 0xD800 && c < 0xDC00 && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000)
            c = 0x10000 + ((c - 0xD800) << 10) + (text[++i] - 0xDC00u);
        else if (c >= 0xD800 && c < 0xE000)
            c = 0xFFFD;
        AppendUtf8(utf8, c);
    }
    return utf8;
}

size_t Utf16Length(std::string_view utf8) {
    size_t length = 0;
    for (char32_t c : ToCodePoints(utf8)) length += c < 0x10000 ? 1 : 2;
    return length;
}

int32_t ToInt(double number) {
    if (std::isnan(number)) return 0;
    // Clamped before the cast, since casting a double out of range is undefined. Fractions are cut
    // towards zero: -2.7 gives -2.
    return static_cast<int32_t>(std::clamp(number, -2147483648.0, 2147483647.0));
}
int64_t ToInt64(double number) {
    if (std::isnan(number)) return 0;
    // This literal rounds to 2^63 as a double, which no longer fits, so equality must be caught
    // too.
    if (number >= 9223372036854775807.0) return std::numeric_limits<int64_t>::max();
    if (number <= -9223372036854775808.0) return std::numeric_limits<int64_t>::min();
    return static_cast<int64_t>(number);
}
// Relies on the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
int32_t RoundToEven(double number) { return ToInt(std::nearbyint(number)); }

}  // namespace engine
