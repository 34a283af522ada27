#pragma once
#include <vector>

#include "framework/core/time/DateTime.h"

namespace CommonGameModule {

/// How often a shelf, a task set or the purchases of a product begin anew.
enum class StoreRefreshTiming : int { None = 0, Fixed = 1, Hour = 2, DayOfWeek = 3, DayOfMonth = 4 };

/// The times of a table row: seconds between two refreshes, hours, week days (0 is Sunday) or days of the month, the
/// lists ascending.
struct RefreshSchedule {
    StoreRefreshTiming timing = StoreRefreshTiming::None;
    const std::vector<int>& params;

    /// Whether a refresh can ever come. A list that is empty, or an interval of 0, gives none.
    bool Sound() const;
    /// The first one after `now`, as a stamp.
    int64_t After(int64_t now) const;
    /// Whether a refresh is due; `next` is moved on then. 0 is due at once. A stamp that lies farther away than any
    /// refresh can (the clock was ahead) is brought back without one.
    bool Due(int64_t& next, int64_t now) const;
};

}  // namespace CommonGameModule
