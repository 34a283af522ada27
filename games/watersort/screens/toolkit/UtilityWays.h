#pragma once
#include "framework/core/DateTime.h"
#include "framework/core/SingleClass.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

/// The clock that day changes, events, countdowns and cooldowns of this game read, and the way in which popups appear.
class UtilityWays : public GameFramework::SingleClass<UtilityWays> {
public:
    /// Milliseconds, as in saved data (see TimeHelper). In a released app the server's time, where it is known.
    int64_t GetCurTimeSpan() const;
    GameFramework::DateTime GetCurDataTime() const;

    /// Whole seconds between two moments, in either order.
    static int GetGapTimeSec(GameFramework::DateTime one, GameFramework::DateTime other);
    int GetCurGapTimeSec(GameFramework::DateTime other) const { return GetGapTimeSec(GetCurDataTime(), other); }
    /// Whether now lies between the two, ends included; `isOver` tells whether the end has passed.
    bool CheckCurDayInDuring_newYear(GameFramework::DateTime start, GameFramework::DateTime end, bool& isOver) const;
    /// From the beginning of the first day to the last second of the last one.
    bool CheckCurDayInDuring_newYear(int startYear, int startMonth, int startDay, int endYear, int endMonth, int endDay,
                                     bool& isOver) const;

    /// Lets an object pop in from half its size, switching it on. What else moves the object is cut short.
    static void UI_scaleShow(engine::SceneObject* target, std::function<void()> onComplete, bool useScaledTime);
};

}  // namespace DrombPuzzle
