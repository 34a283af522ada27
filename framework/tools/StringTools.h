#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Texts.h"

namespace GameFramework::Tools {

/// Text operations. Patterns are Perl-style regular expressions; a wrong one throws. "None" and the empty text differ
/// here: empty input, and no match, give none.
class StringTools {
public:
    using Texts = std::vector<std::string>;

    static std::optional<std::string> GetFirstMatch(std::string_view text, std::string_view pattern);
    static std::optional<Texts> GetAllMatchs(std::string_view text, std::string_view pattern);
    static std::optional<Texts> GetAllMatchs2(std::string_view text, std::string_view pattern) {
        return GetAllMatchs(text, pattern);
    }
    /// Empty pieces are kept.
    static std::optional<Texts> Split(std::string_view text, std::string_view pattern);
    static std::optional<Texts> Split2(std::string_view text, std::string_view pattern) { return Split(text, pattern); }
    static std::optional<Texts> SplitStr(std::string_view text, char separator);
    /// An empty replacement gives none, too.
    static std::optional<std::string> Replace(std::string_view text, std::string_view pattern,
                                              std::string_view replacement);
    static std::optional<std::string> RemoveReturn(std::string_view text);

    /// The path up to its last dot, or as it is. ("FilePathHelper" has other rules.)
    static std::string RemoveExName(std::string_view path);
    /// What follows the last dot, slashes included.
    static std::optional<std::string> GetExName(std::string_view path);
    static std::string ChangePathFormat(std::string_view path);  // "\" becomes "/"

    /// "12", "-3", "4.", "4.25".
    static bool IsNumber(std::string_view text);
    static int String2Unicode(std::string_view oneUnit);
    static std::vector<int> String2Unicodes(std::string_view text);

    /// The text before the given occurrence (from 0) of the character, or before its last one.
    static std::string SubstringIndexOf(std::string_view text, char character, int occurrence);
    /// Whether the first version ("1.10.2") is higher than the second, or there is no second.
    static bool isNeedUpdata(std::string_view first, std::string_view second);
    /// Fills "{0}", "{1}" ...: as many of them as the template has placeholders, whatever their numbers.
    template <class... A>
    static std::string Format(std::string_view pattern, const A&... arguments) {
        return FormatAll(pattern, {ToText(arguments)...});
    }
    static std::string FormatAll(std::string_view pattern, const Texts& arguments);

    /// Text from file or cipher bytes: UTF-8 unless a byte-order mark names UTF-16 or UTF-32. The mark is left out.
    static std::string DecodeText(std::string bytes);
};

}  // namespace GameFramework::Tools
