#include "games/parking/challenges/BossModeState.h"
#include "games/parking/challenges/BusChallengeState.h"
#include "games/parking/challenges/ChallengeModeState.h"
#include "games/parking/flow/NormalModeState.h"
#include "games/parking/flow/RunningLevelModeState.h"
#include "games/parking/travel/TravelModeState.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using Reason = ChallengeFialReason;

struct Watched : LevelLimits {
    int ran = 0;
    Watched(const LimitRules& rules, int steps, float seconds) {
        ranOut = [this] { ++ran; };
        Begin(rules, steps, seconds);
    }
};

template <class Mode>
LimitRules Of() {
    return Mode().facts.limits;
}

TEST(LevelLimits, AModeWithoutALimitNeverRunsOut) {
    const LimitRules unsaid;
    for (const LimitRules& rules : {unsaid, Of<NormalModeState>(), Of<BossModeState>(), Of<RunningLevelModeState>()}) {
        Watched limits(rules, 0, 0);
        for (int i = 0; i < 50; ++i) limits.Moved(), limits.Tick(1);
        EXPECT_EQ(limits.ran, 0);
        EXPECT_FALSE(limits.LostWhenEmpty());
    }
}

TEST(LevelLimits, ZeroIsLostAtOnceWhereTheModeHasALimit) {
    EXPECT_EQ(Watched(Of<HardChallengeModeState>(), 10, 0).ran, 1);
    EXPECT_EQ(Watched(Of<ChallengeModeState>(), 0, 0).ran, 1);
    EXPECT_EQ(Watched(Of<TravelModeState>(), 0, 0).ran, 1);
    EXPECT_EQ(Watched(Of<BusChallengeState>(), 0, 0).ran, 1);
    EXPECT_EQ(Watched(Of<ChallengeModeState>(), 10, 0).ran, 0) << "it has no time limit";
}

TEST(LevelLimits, TheLastMoveMayStillWin) {
    Watched limits({}, 3, 0);
    for (int i = 0; i < 3; ++i) limits.Moved();
    EXPECT_EQ(limits.ran, 1);
    EXPECT_FALSE(limits.LostWhenEmpty());
    EXPECT_EQ(limits.LostAtRest(), Reason::OutStep);
    EXPECT_EQ(limits.LostAfterRevive(), Reason::OutStep) << "a revive gives no steps";
    limits.SetSteps(5);
    EXPECT_FALSE(limits.LostAfterRevive());
    EXPECT_FALSE(limits.LostAtRest()) << "more was given while the last cars drove";
}

TEST(LevelLimits, TheClockStartsWithTheFirstMove) {
    Watched limits({}, 0, 2);
    limits.Tick(5);
    EXPECT_EQ(limits.Seconds(), 2);
    limits.Moved();
    for (int i = 0; i < 15; ++i) limits.Tick(0.1f);
    EXPECT_EQ(limits.Seconds(), 1);
    for (int i = 0; i < 15; ++i) limits.Tick(0.1f);
    EXPECT_EQ(limits.ran, 1);
    EXPECT_EQ(limits.LostAtRest(), Reason::OutTime);
}

TEST(LevelLoop, LevelsBeyondTheTableComeRoundAgain) {
    const std::pair<int, int> half[] = {{100, 100}, {101, 51}, {149, 99}, {150, 50}, {151, 51}};
    for (auto [id, looped] : half) EXPECT_EQ(LevelLoop::HalfTable(id, 100), looped) << id;
    EXPECT_EQ(LevelLoop::HalfTable(5, 1), 4);
    const std::pair<int, int> boss[] = {{40, 40}, {41, 26}, {54, 39}, {55, 25}};
    for (auto [id, looped] : boss) EXPECT_EQ(LevelLoop::Boss(id, 40), looped) << id;
    EXPECT_EQ(LevelLoop::Boss(27, 24), 24);
    for (int rows = 1; rows < 13; ++rows)
        for (int id = 1; id < 60; ++id)
            EXPECT_TRUE(LevelLoop::Boss(id, rows) >= 1 && LevelLoop::Boss(id, rows) <= rows) << id << " of " << rows;
    for (int rows = 2; rows < 24; ++rows)
        EXPECT_NE(LevelLoop::Boss(60, rows), LevelLoop::Boss(61, rows)) << "one for ever, of " << rows;
}

}  // namespace
}  // namespace Proj_Tavik
