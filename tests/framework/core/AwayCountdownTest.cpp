#include "framework/core/time/AwayCountdown.h"

using GameFramework::AwayCountdown;

TEST(AwayCountdown, CountsEachAbsenceOnce) {
    constexpr int64_t left = 1'700'000'000'000;
    struct Case {
        int seconds;
        int64_t away;  // milliseconds
        int rest;
        bool ended;
    };
    for (const Case& c : {Case{90, 30'500, 60, false}, Case{90, 90'000, 0, true}, Case{90, 100'000, 0, true},
                          Case{90, 0, 90, false}, Case{90, -86'400'000, 90, false}, Case{0, 30'000, 0, false},
                          Case{INT_MAX, int64_t{400} * 86'400'000, INT_MAX - 400 * 86'400, false}}) {
        int seconds = c.seconds;
        int64_t stamp = 0;
        AwayCountdown countdown{seconds, stamp};
        countdown.Leave(left);
        EXPECT_EQ(stamp, c.seconds > 0 ? left : 0);
        EXPECT_EQ(countdown.Return(left + c.away), c.ended) << c.seconds << " " << c.away;
        EXPECT_EQ(seconds, c.rest) << c.away;
        EXPECT_EQ(stamp, 0) << "used up";
        countdown.Return(left + 10 * c.away);
        EXPECT_EQ(seconds, c.rest) << "not a second time";
    }
}
