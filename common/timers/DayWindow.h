#pragma once
#include "common/game/GameClock.h"

namespace CommonGameModule {

/// The day on which something was last done, as a saved record keeps it: the stamps of its first and its last second.
///
///     DayWindow today{data.getDayLimitTimeSpam_Min, data.getDayLimitTimeSpam_Max};
///     if (!today.Holds()) BeginAnew(), today.Set();
struct DayWindow {
    int64_t &first, &last;

    /// False on every other day, also when the clock was set back.
    bool Holds(int64_t now = GameClock::GetCurTimeSpan()) const { return first <= now && now - 1000 < last; }
    void Set(int64_t now = GameClock::GetCurTimeSpan());
};

}  // namespace CommonGameModule
