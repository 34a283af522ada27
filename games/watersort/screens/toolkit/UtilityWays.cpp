#include "games/watersort/screens/toolkit/UtilityWays.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "framework/core/GlobalData.h"
#include "framework/core/TimeHelper.h"
#include "sdk/bridge/SDKToolManager.h"

namespace DrombPuzzle {

using GameFramework::DateTime;
using GameFramework::TimeHelper;

int64_t UtilityWays::GetCurTimeSpan() const {
    if (GameFramework::GlobalData::IsReleaseVersion())
        if (const int64_t server = ZephSDK::SDKToolManager::Instance().GetServerTimeByServerTimeZone(); server > 0)
            return server;
    return TimeHelper::ToTimestampLong(DateTime::Now());
}

DateTime UtilityWays::GetCurDataTime() const { return TimeHelper::ToDateTime(GetCurTimeSpan()); }

int UtilityWays::GetGapTimeSec(DateTime one, DateTime other) {
    return static_cast<int>(std::min<int64_t>(std::abs(one.Since(other)) / 1000, INT32_MAX));
}

bool UtilityWays::CheckCurDayInDuring_newYear(DateTime start, DateTime end, bool& isOver) const {
    const DateTime now = GetCurDataTime();
    isOver = end < now;
    return start <= now && !isOver;
}

bool UtilityWays::CheckCurDayInDuring_newYear(int startYear, int startMonth, int startDay, int endYear, int endMonth,
                                              int endDay, bool& isOver) const {
    return CheckCurDayInDuring_newYear(DateTime::Of(startYear, startMonth, startDay),
                                       DateTime::Of(endYear, endMonth, endDay, 23, 59, 59), isOver);
}

void UtilityWays::UI_scaleShow(SceneObject* target, std::function<void()> onComplete, bool useScaledTime) {
    constexpr float StartScale = 0.5f, Seconds = 0.2f;
    if (!target) {  // a screen whose design lacks its body must still be closable
        if (onComplete) onComplete();
        return;
    }
    Tween::StopAll(target);
    target->SetLocalScale(StartScale);
    ScaleTo(target, 1, Seconds)
        .SetUnscaled(!useScaledTime)
        .OnBegin([target = Ref(target)] { target->SetActive(true); })
        .OnComplete(std::move(onComplete));
}

}  // namespace DrombPuzzle
