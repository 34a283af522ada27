#include "common/game/GameClock.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeHelper.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule {

using GameFramework::DateTime;
using GameFramework::TimeHelper;

namespace {

int64_t ServerTimeOr(int64_t phoneTime) {
    if (GameFramework::GlobalData::IsReleaseVersion())
        if (const int64_t server = ZephSDK::SDKToolManager::Instance().GetServerTimeByServerTimeZone(); server > 0)
            return server;
    return phoneTime;
}

}  // namespace

int64_t GameClock::GetCurTimeSpan() { return ServerTimeOr(TimeHelper::ToTimestampLong(DateTime::Now())); }
int64_t GameClock::GetUtcTimeSpan() { return ServerTimeOr(Clock::I().UtcMs()); }

DateTime GameClock::GetCurDataTime() { return TimeHelper::ToDateTime(GetCurTimeSpan()); }

int GameClock::GetGapTimeSec(DateTime one, DateTime other) {
    return static_cast<int>(std::min<int64_t>(std::abs(one.Since(other)) / 1000, INT32_MAX));
}

bool GameClock::CheckCurDayInDuring_newYear(DateTime start, DateTime end, bool& isOver) {
    const DateTime now = GetCurDataTime();
    isOver = end < now;
    return start <= now && !isOver;
}

bool GameClock::CheckCurDayInDuring_newYear(int startYear, int startMonth, int startDay, int endYear, int endMonth,
                                            int endDay, bool& isOver) {
    return CheckCurDayInDuring_newYear(DateTime::Of(startYear, startMonth, startDay),
                                       DateTime::Of(endYear, endMonth, endDay, 23, 59, 59), isOver);
}

}  // namespace CommonGameModule
