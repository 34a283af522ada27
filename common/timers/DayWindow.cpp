#include "common/timers/DayWindow.h"

#include "framework/core/time/TimeHelper.h"

namespace CommonGameModule {

void DayWindow::Set(int64_t now) {
    using GameFramework::TimeHelper;
    const auto day = TimeHelper::ToDateTime(now).Date();
    first = TimeHelper::ToTimestampLong(day);
    last = TimeHelper::ToTimestampLong(day.AddSeconds(86399));
}

}  // namespace CommonGameModule
