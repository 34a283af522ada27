#include "framework/data/lang/CountTexts.h"

#include "framework/data/lang/LangModule.h"

namespace GameFramework {

namespace {

std::string TimeText(const CountTexts::TimeParts& parts, bool withUnit) {
    const std::string first = CountTexts::IntToString(parts.first, true),
                      second = CountTexts::IntToString(parts.second, true);
    if (!withUnit) return first + ":" + second;
    constexpr const char* words[][4] = {{"天", "时", "分", "秒"}, {"天", "時", "分", "秒"}, {"d", "h", "m", "s"}};
    const auto language = static_cast<size_t>(std::min(LangModule::I().LangType(), ELangType::EN));
    const auto unit = static_cast<size_t>(parts.larger);
    return first + words[language][unit] + " " + second + words[language][unit + 1];
}

}  // namespace

CountTexts::TimeParts CountTexts::TwoLargest(int seconds) {
    const int hours = seconds / 3600;
    if (hours < 1) return {seconds / 60, seconds % 60, Unit::Minute};
    if (hours <= 24) return {hours, seconds % 3600 / 60, Unit::Hour};
    return {hours / 24, hours % 24, Unit::Day};
}

std::string CountTexts::IntToString(int value, bool twoDigits) {
    const std::string digits = std::to_string(std::abs(int64_t{value}));
    return (value < 0 ? "-" : "") + std::string(twoDigits && digits.size() == 1 ? "0" : "") + digits;
}

std::string CountTexts::GetMinSecStr(int seconds, bool withUnit) {
    return TimeText({seconds / 60, seconds % 60, Unit::Minute}, withUnit);
}

std::string CountTexts::GetMinSecStr_H(int seconds, bool withUnit) { return TimeText(TwoLargest(seconds), withUnit); }

}  // namespace GameFramework
