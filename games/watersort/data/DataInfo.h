#pragma once
#include "common/game/GameClock.h"

namespace DrombPuzzle {

/// A day of the calendar.
struct DataInfo {
    int year = 0, month = 0, day = 0;

    DataInfo() = default;
    DataInfo(int year, int month, int day) : year(year), month(month), day(day) {}
    explicit DataInfo(GameFramework::DateTime date) : DataInfo(date.Year(), date.Month(), date.Day()) {}
    static DataInfo Today() { return DataInfo(CommonGameModule::GameClock::GetCurDataTime()); }

    /// As records keep it.
    std::vector<int> Numbers() const { return {year, month, day}; }
    GameFramework::DateTime Date() const { return GameFramework::DateTime::Of(year, month, day); }
    DataInfo AddDays(int days) const { return DataInfo(Date().AddDays(days)); }
    bool IsIn(int ofYear, int ofMonth) const { return year == ofYear && month == ofMonth; }
    bool IsIn(const DataInfo& other) const { return IsIn(other.year, other.month); }
    auto operator<=>(const DataInfo&) const = default;

    static int DaysOf(int year, int month) { return DataInfo(year, month + 1, 0).Normal().day; }
    /// The same month, so many later; the day never leaves it.
    DataInfo AddMonths(int months) const {
        const DataInfo first = DataInfo(year, month + months, 1).Normal();
        return {first.year, first.month, std::min(day, DaysOf(first.year, first.month))};
    }

private:
    DataInfo Normal() const { return DataInfo(Date()); }
};

}  // namespace DrombPuzzle
