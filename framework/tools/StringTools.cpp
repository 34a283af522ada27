/*
 * Searches, splits, compares and decodes text, working on UTF-8 bytes. The pattern methods all
 * rest on `Search`, which returns byte ranges: `GetAllMatchs` cuts out the ranges, `Split` cuts
 * out what lies between them, and `Replace` joins those pieces again. `FormatAll` uses the same
 * search to count its placeholders. The methods keep no state between calls, so a pattern is
 * compiled anew for each search.
 */
#include "framework/tools/StringTools.h"

// Has to stand before the include: the header uses it to choose the 8-bit functions.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

namespace GameFramework::Tools {

namespace {

// Byte offsets into the searched text; `end` lies behind the last byte, and equals `begin` for an
// empty match.
struct Found {
    size_t begin, end;
};

/// All matches in order; at most `limit`.
std::vector<Found> Search(std::string_view text, std::string_view pattern, size_t limit = std::string::npos) {
    const auto bytes = [](std::string_view view) { return reinterpret_cast<PCRE2_SPTR>(view.data()); };
    int error = 0;
    PCRE2_SIZE place = 0;
    // PCRE2_MATCH_INVALID_UTF lets text with broken UTF-8 be searched, where PCRE2_UTF alone would
    // end in an error.
    const std::unique_ptr<pcre2_code, void (*)(pcre2_code*)> code(
        pcre2_compile(bytes(pattern), pattern.size(), PCRE2_UTF | PCRE2_MATCH_INVALID_UTF, &error, &place, nullptr),
        pcre2_code_free);
    if (!code) throw std::invalid_argument("not a regular expression: " + std::string(pattern));
    const std::unique_ptr<pcre2_match_data, void (*)(pcre2_match_data*)> match(
        pcre2_match_data_create_from_pattern(code.get(), nullptr), pcre2_match_data_free);

    std::vector<Found> found;
    // `at` may equal the text's size, because an empty match is possible at the very end.
    for (size_t at = 0; at <= text.size() && found.size() < limit;) {
        // Behind an empty match the next one may begin at the same place, but may not be empty again.
        const bool afterEmpty = !found.empty() && found.back().begin == at && found.back().end == at;
        // Without this option an empty match would be found at the same place forever. With "a*"
        // in "ba" the first match is empty at 0, the next is "a" from 1 to 2, and the last is
        // empty at 2.
        const uint32_t options = afterEmpty ? PCRE2_NOTEMPTY_ATSTART : 0;
        // Negative means no match or an error during matching; both end the search and keep what
        // was found so far.
        if (pcre2_match(code.get(), bytes(text), text.size(), at, options, match.get(), nullptr) < 0) break;
        const PCRE2_SIZE* places = pcre2_get_ovector_pointer(match.get());
        found.push_back({places[0], places[1]});
        at = places[1];
    }
    return found;
}

}  // namespace

std::optional<std::string> StringTools::GetFirstMatch(std::string_view text, std::string_view pattern) {
    if (text.empty() || pattern.empty()) return std::nullopt;
    const auto found = Search(text, pattern, 1);
    // Only the first match counts: "a*" in "ba" gives none, as its first match is empty, although
    // a longer one follows.
    if (found.empty() || found[0].begin == found[0].end) return std::nullopt;
    return std::string(text.substr(found[0].begin, found[0].end - found[0].begin));
}

std::optional<StringTools::Texts> StringTools::GetAllMatchs(std::string_view text, std::string_view pattern) {
    if (text.empty() || pattern.empty()) return std::nullopt;
    Texts matches;
    for (const Found& each : Search(text, pattern))
        matches.emplace_back(text.substr(each.begin, each.end - each.begin));
    return matches.empty() ? std::nullopt : std::optional(std::move(matches));
}

// A pattern that isn't found gives the whole text as one piece, not none. "a,,b" split at ","
// gives "a", "" and "b".
std::optional<StringTools::Texts> StringTools::Split(std::string_view text, std::string_view pattern) {
    if (text.empty() || pattern.empty()) return std::nullopt;
    Texts pieces;
    size_t begin = 0;
    for (const Found& each : Search(text, pattern)) {
        pieces.emplace_back(text.substr(begin, each.begin - begin));
        begin = each.end;
    }
    pieces.emplace_back(text.substr(begin));
    return pieces;
}

std::optional<StringTools::Texts> StringTools::SplitStr(std::string_view text, char separator) {
    return text.empty() ? std::nullopt : std::optional(engine::Split(text, separator));
}

std::optional<std::string> StringTools::Replace(std::string_view text, std::string_view pattern,
                                                std::string_view replacement) {
    if (replacement.empty()) return std::nullopt;
    const auto pieces = Split(text, pattern);
    // The replacement is put between the pieces as it stands, so "$1" isn't taken as a reference
    // to a group. Text without a match comes back unchanged.
    return pieces ? std::optional(Join(*pieces, replacement)) : std::nullopt;
}

std::optional<std::string> StringTools::RemoveReturn(std::string_view text) {
    if (text.empty()) return std::nullopt;
    std::string result(text);
    std::erase_if(result, [](char c) { return c == '\r' || c == '\n'; });
    return result;
}

std::string StringTools::RemoveExName(std::string_view path) {
    const size_t dot = path.rfind('.');
    // A dot at the start isn't taken as an extension, so ".profile" stays whole. Dots in folder
    // names do count: "a.b/c" becomes "a".
    return std::string(dot == std::string_view::npos || dot == 0 ? path : path.substr(0, dot));
}

std::optional<std::string> StringTools::GetExName(std::string_view path) {
    const size_t dot = path.rfind('.');
    // A path that ends in its dot has no extension, but ".profile" gives "profile".
    if (dot == std::string_view::npos || dot + 1 == path.size()) return std::nullopt;
    return std::string(path.substr(dot + 1));
}

std::string StringTools::ChangePathFormat(std::string_view path) {
    std::string result(path);
    std::replace(result.begin(), result.end(), '\\', '/');
    return result;
}

bool StringTools::IsNumber(std::string_view text) {
    if (text.starts_with('-')) text.remove_prefix(1);
    const size_t point = text.find('.');
    const auto digits = [](std::string_view part) {
        return part.find_first_not_of("0123456789") == std::string_view::npos;
    };
    // There must be a digit before the point, so ".5" and "-.5" are refused, as is a lone "-". A
    // second point fails as a non-digit in the part behind the first.
    return !text.empty() && point != 0 && digits(text.substr(0, point)) &&
           (point == std::string_view::npos || digits(text.substr(point + 1)));
}

int StringTools::String2Unicode(std::string_view oneUnit) {
    const std::u16string units = ToUtf16(oneUnit);
    // This is a UTF-16 unit, not always a whole character: U+1F600 gives its first surrogate,
    // 0xD83D.
    return units.empty() ? 0 : units[0];
}

std::vector<int> StringTools::String2Unicodes(std::string_view text) {
    const std::u16string units = ToUtf16(text);
    return {units.begin(), units.end()};
}

// `cut` follows the last occurrence found, so too high a number stops at the last one. For "a/b/c"
// and '/', 0 gives "a", while 1 and 5 both give "a/b". A negative number, or a missing character,
// gives the whole text.
std::string StringTools::SubstringIndexOf(std::string_view text, char character, int occurrence) {
    size_t cut = text.size();
    size_t at = text.find(character);
    for (int number = 0; number <= occurrence && at != std::string_view::npos; ++number) {
        cut = at;
        at = text.find(character, at + 1);
    }
    return std::string(text.substr(0, cut));
}

// Compares part by part as numbers, so "1.10" is higher than "1.9". Missing parts count as 0,
// which makes "1.2" and "1.2.0" equal. A part that is no number throws only when the comparison
// gets that far: "2.x" against "1.0" is decided before.
bool StringTools::isNeedUpdata(std::string_view first, std::string_view second) {
    if (second.empty()) return true;
    const Texts a = engine::Split(first, '.'), b = engine::Split(second, '.');
    const auto number = [](const Texts& parts, size_t i) {
        if (i >= parts.size()) return 0;
        if (auto value = ParseInt(parts[i])) return *value;
        throw std::invalid_argument("not a version number: " + parts[i]);
    };
    for (size_t i = 0; i < std::max(a.size(), b.size()); ++i)
        if (const int x = number(a, i), y = number(b, i); x != y) return x > y;
    return false;
}

std::string StringTools::FormatAll(std::string_view pattern, const Texts& arguments) {
    const auto count = pattern.empty() ? std::nullopt : GetAllMatchs(pattern, R"(\{[0-9]+\})");
    std::string text(pattern);
    if (!count) return text;
    // Counts placeholders but fills by position: a lone "{5}" with one argument makes it look for
    // "{0}", and "{5}" stays. Surplus arguments are ignored.
    for (size_t i = 0; i < std::min(count->size(), arguments.size()); ++i)
        text = engine::Replace(text, "{" + std::to_string(i) + "}", arguments[i]);
    return text;
}

std::string StringTools::DecodeText(std::string bytes) {
    const std::string_view view = bytes;
    // Puts one code unit together from its bytes: 41 00 gives 0x41 in little-endian order and
    // 0x4100 in big-endian order.
    const auto unit = [&](size_t at, size_t size, bool bigEndian) {
        char32_t value = 0;
        for (size_t i = 0; i < size; ++i)
            value |= static_cast<char32_t>(static_cast<unsigned char>(bytes[at + i]))
                     << 8 * (bigEndian ? size - 1 - i : i);
        return value;
    };
    struct Mark {
        std::string_view mark;
        size_t unitSize;
        bool bigEndian;
    };
    // The order matters, because the UTF-32 little-endian mark begins with the UTF-16 one and has
    // to be tried first. Marks with zero bytes need their length given, or they would end at the
    // first zero.
    static constexpr Mark marks[] = {{"\xEF\xBB\xBF", 1, false},
                                     {{"\xFF\xFE\0\0", 4}, 4, false},
                                     {{"\0\0\xFE\xFF", 4}, 4, true},
                                     {"\xFF\xFE", 2, false},
                                     {"\xFE\xFF", 2, true}};
    for (const auto& [mark, size, bigEndian] : marks) {
        if (!view.starts_with(mark)) continue;
        if (size == 1) return bytes.substr(mark.size());
        std::u16string units;
        std::string text;
        // Bytes at the end that don't fill a whole unit are left out.
        for (size_t at = mark.size(); at + size <= bytes.size(); at += size) {
            // UTF-16 units are gathered and converted together, since a surrogate pair spans two
            // of them. UTF-32 values are complete characters and are added at once; those above
            // 0x10FFFF are skipped.
            if (size == 2)
                units += static_cast<char16_t>(unit(at, size, bigEndian));
            else if (const char32_t c = unit(at, size, bigEndian); c <= 0x10FFFF)
                AppendUtf8(text, c);
        }
        return size == 2 ? FromUtf16(units) : text;
    }
    // Without a mark the bytes are returned as they are, with no check that they are UTF-8.
    return bytes;
}

}  // namespace GameFramework::Tools
