#include "common/timers/RefreshSchedule.h"

#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"

using GameFramework::DateTime;
using GameFramework::TimeHelper;

namespace CommonGameModule {

namespace {

constexpr int64_t day = 86400000, hour = 3600000;

int DaysInMonth(DateTime date) { return DateTime::Of(date.Year(), date.Month() + 1, 1).AddDays(-1).Day(); }

}  // namespace

bool RefreshSchedule::Sound() const {
    return timing == StoreRefreshTiming::None ||
           (!params.empty() && (timing != StoreRefreshTiming::Fixed || params[0] > 0));
}

int64_t RefreshSchedule::After(int64_t now) const {
    if (timing == StoreRefreshTiming::Fixed) return now + params[0] * int64_t{1000};

    const DateTime time = TimeHelper::ToDateTime(now);
    int current = 0, round = 0;  // where we are, and the length of a round
    int64_t unit = day;
    switch (timing) {
        case StoreRefreshTiming::Hour: current = time.Hour(), round = 24, unit = hour; break;
        case StoreRefreshTiming::DayOfWeek: current = time.DayOfWeek(), round = 7; break;
        default: current = time.Day(), round = DaysInMonth(time); break;
    }
    const auto later = std::find_if(params.begin(), params.end(), [&](int each) { return each > current; });
    const int steps = later != params.end() ? *later : params[0] + round;
    const int from = timing == StoreRefreshTiming::Hour ? 0 : current;  // hours count from midnight
    return TimeHelper::ToTimestampLong(time.Date().AddMilliseconds((steps - from) * unit));
}

bool RefreshSchedule::Due(int64_t& next, int64_t now) const {
    if (timing == StoreRefreshTiming::None || !Sound()) return false;
    const bool isFixed = timing == StoreRefreshTiming::Fixed;
    if (isFixed ? next > now : next >= now) {
        const int64_t latest = After(now);
        if (next > latest) {
            CLog::Warning("A refresh lay farther away than its schedule allows, as after a clock that was ahead", next,
                          latest);
            next = latest;
        }
        return false;
    }
    if (isFixed && next > 0) {
        const int64_t interval = params[0] * int64_t{1000};
        next += ((now - next) / interval + 1) * interval;
    } else {
        next = After(now);
    }
    return true;
}

}  // namespace CommonGameModule
