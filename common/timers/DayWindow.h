#pragma once
#include "common/game/GameClock.h"

namespace CommonGameModule {

/// The day on which something was last done, as the base of a saved record, whose `FIELDS` name its two as well.
///
///     if (!data.IsSameDay()) BeginAnew(), data.SetDay();
struct DayWindow {
    int64_t getDayLimitTimeSpam_Max = 0, getDayLimitTimeSpam_Min = 0;  // stamps of its last second and its first

    bool HasDay() const { return getDayLimitTimeSpam_Max != 0 && getDayLimitTimeSpam_Min != 0; }
    /// False on every other day, also when the clock was set back.
    bool IsSameDay(int64_t now = GameClock::GetCurTimeSpan()) const {
        return getDayLimitTimeSpam_Min <= now && now - 1000 < getDayLimitTimeSpam_Max;
    }
    void SetDay(int64_t now = GameClock::GetCurTimeSpan());
};

}  // namespace CommonGameModule
