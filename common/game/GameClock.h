#pragma once
#include "framework/core/time/DateTime.h"

namespace CommonGameModule {

/// The clock that day changes, events, countdowns and cooldowns read.
class GameClock {
public:
    /// Milliseconds, as in saved data (see TimeHelper). In a released app the server's time, where it is known.
    static int64_t GetCurTimeSpan();
    /// For how long something lasts. The phone's calendar has other hours than the server's in most places; this one
    /// doesn't jump when the net comes or goes.
    static int64_t GetUtcTimeSpan();
    static GameFramework::DateTime GetCurDataTime();

    /// Whole seconds between two moments, in either order.
    static int GetGapTimeSec(GameFramework::DateTime one, GameFramework::DateTime other);
    static int GetCurGapTimeSec(GameFramework::DateTime other) { return GetGapTimeSec(GetCurDataTime(), other); }
    /// Whether now lies between the two, ends included; `isOver` tells whether the end has passed.
    static bool CheckCurDayInDuring_newYear(GameFramework::DateTime start, GameFramework::DateTime end, bool& isOver);
    /// From the beginning of the first day to the last second of the last one.
    static bool CheckCurDayInDuring_newYear(int startYear, int startMonth, int startDay, int endYear, int endMonth,
                                            int endDay, bool& isOver);
};

}  // namespace CommonGameModule
