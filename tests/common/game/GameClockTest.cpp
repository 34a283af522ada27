/*
 * Checks the length of gaps in seconds and whether today lies in a window, with `isOver` telling a
 * past window from one still to come.
 */
#include "common/game/GameClock.h"

#include "framework/core/time/TimeHelper.h"

using CommonGameModule::GameClock;

TEST(GameClock, GapsAndWindows) {
    using GameFramework::DateTime;
    const DateTime noon = DateTime::Of(2024, 5, 1, 12);
    // 1999 ms count as 1: part seconds are cut off, not rounded. The later moment may stand on
    // either side.
    EXPECT_EQ(GameClock::GetGapTimeSec(noon, noon.AddMilliseconds(1999)), 1);
    EXPECT_EQ(GameClock::GetGapTimeSec(noon.AddDays(60), noon), 60 * 86400) << "longer than a month";

    const DateTime now = GameClock::GetCurDataTime();
    // Starts as true, so the call must clear it.
    bool isOver = true;
    EXPECT_TRUE(GameClock::CheckCurDayInDuring_newYear(now.Year(), now.Month(), now.Day(), now.Year(), now.Month(),
                                                       now.Day(), isOver));
    EXPECT_FALSE(isOver);
    EXPECT_FALSE(GameClock::CheckCurDayInDuring_newYear(now.AddDays(-3), now.AddSeconds(-1), isOver));
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(GameClock::CheckCurDayInDuring_newYear(now.AddDays(1), now.AddDays(2), isOver));
    EXPECT_FALSE(isOver);
    EXPECT_NEAR(static_cast<double>(GameClock::GetCurTimeSpan() - GameFramework::TimeHelper::ToTimestampLong(now)), 0,
                2000);
}
