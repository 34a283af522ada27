#pragma once
#include <string>
#include <string_view>

namespace GameFramework {

/// Texts for counts and lengths of time, as all games write them.
class CountTexts {
public:
    /// `twoDigits`: 7 as "07".
    static std::string IntToString(int value, bool twoDigits = false);
    static std::string GetAddSignStr(int value) { return "+" + IntToString(value); }
    static std::string GetAddSignStr(std::string_view text) { return "+" + std::string(text); }
    static std::string GetMulSignCoinStr(int value) { return "X" + IntToString(value); }

    /// "02:05", or "02m 05s"; hours count as minutes.
    static std::string GetMinSecStr(int seconds, bool withUnit = false);
    /// The two largest of days, hours, minutes and seconds.
    static std::string GetMinSecStr_H(int seconds, bool withUnit = false);

    enum class Unit : int { Day, Hour, Minute };
    struct TimeParts {
        int first, second;
        Unit larger;  // of the first
    };
    static TimeParts TwoLargest(int seconds);
};

}  // namespace GameFramework
