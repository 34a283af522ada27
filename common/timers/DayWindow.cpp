#include "common/timers/DayWindow.h"

#include "framework/core/time/TimeHelper.h"

namespace CommonGameModule {

void DayWindow::SetDay(int64_t now) {
    using GameFramework::TimeHelper;
    const auto day = TimeHelper::ToDateTime(now).Date();
    getDayLimitTimeSpam_Min = TimeHelper::ToTimestampLong(day);
    getDayLimitTimeSpam_Max = TimeHelper::ToTimestampLong(day.AddSeconds(86399));
}

}  // namespace CommonGameModule
