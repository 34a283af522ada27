#pragma once
#include "framework/core/time/TimeHelper.h"
#include "framework/data/lang/LangModule.h"

namespace Proj_Tavik {

/// The two largest of [days, hours, minutes, seconds], as all activities show them. Empty for an end that is too far
/// away to matter.
inline std::string TimeLeftText(const std::vector<int>& parts) {
    using GameFramework::LangText;
    constexpr int MostDays = 99;
    if (parts.size() < 4 || parts[0] > MostDays) return {};
    return parts[0] >= 1   ? LangText("Activity_TimeCountDay", parts[0], parts[1])
           : parts[1] >= 1 ? LangText("Activity_TimeCountHour", parts[1], parts[2])
                           : LangText("Activity_TimeCountMin", parts[2], parts[3]);
}
inline std::string TimeLeftText(int64_t seconds) {
    const auto parts = GameFramework::TimeHelper::ToDDHHMMSSByArray(int(std::min<int64_t>(seconds, INT32_MAX)));
    return TimeLeftText(std::vector<int>(parts.begin(), parts.end()));
}

}  // namespace Proj_Tavik
