// Modes that run by the clock.
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/modes/LimTimeALevelCtrlBase.h"

namespace DrombPuzzle {
namespace {

int64_t now = 0;

struct ByTheClock : Object, LimTimeALevel {
    LimTimeALevelDataBase saved;
    bool isOver = false;
    int rounds = 0;

    LimTimeALevelDataBase& Saved() override { return saved; }
    int FirstPreTime() override { return 5; }
    int PreTime() override { return 30; }
    int RunTime() override { return 60; }
    bool LevelIsCom() override { return isOver; }
    void ResetAcitivity() override { ++rounds; }
    const LevelConfig* GetModelLevelConfig() override { return nullptr; }
    ByTheClock() { LevelModelName = "test"; }
    using LimTimeALevel::StartClock;
    using LimTimeALevel::StopClock;
};

class LimTimeTest : public testing::Test {
protected:
    LimTimeTest() {
        Log::SetEcho(false);
        GameFramework::GameFrameEntry::ResetStatics();
        GameFramework::GameFrameEntry::Initialize(
            GameFramework::GameFrameEntry::GetModule<GameFramework::Fsm::FsmManager>(), {});
        GameFramework::GameFrameEntry::Start();
    }
    ~LimTimeTest() override {
        mode.StopClock();
        DestroyNow(&mode);
        GameFramework::GameFrameEntry::Shutdown();
        Clock::I().SetSource(nullptr, nullptr);
        FreeDestroyedObjects();
        Log::SetEcho(true);
    }
    static void Run(int seconds) {
        while (seconds-- > 0) GameFramework::GameFrameEntry::Update(1, 1);
    }
    ByTheClock& mode = *New<ByTheClock>();
};

TEST_F(LimTimeTest, WaitsIsAnnouncedAndRuns) {
    mode.UnlockDairlyModel();
    Run(1);
    EXPECT_EQ(mode.curDairlyState(), DairlyState::Pre);
    EXPECT_EQ(mode.CurTimeDown(), 5) << "the first announcement is short";
    GameFramework::GameFrameEntry::Update(3, 3);
    EXPECT_EQ(mode.CurTimeDown(), 4) << "a long frame is one second";
    Run(4);
    EXPECT_EQ(mode.curDairlyState(), DairlyState::Run);
    EXPECT_EQ(mode.CurTimeDown(), 60);
    mode.isOver = true;
    Run(1);
    EXPECT_EQ(mode.curDairlyState(), DairlyState::WaitPre);
    Run(3);
    EXPECT_EQ(mode.rounds, 1);
    mode.isOver = false;
    Run(1);
    EXPECT_EQ(mode.curDairlyState(), DairlyState::Pre);
    EXPECT_EQ(mode.CurTimeDown(), 30);
}

TEST_F(LimTimeTest, TimeGoesOnWhileTheAppIsClosed) {
    struct Case {
        const char* shows;
        int left;
        int64_t away;  // milliseconds
        int after;
    };
    Clock::I().SetSource([] { return 0.0; }, [] { return now; });
    for (const Case& c : {Case{"half a minute", 90, 30'500, 60}, Case{"weeks", 90, 40LL * 86400'000, 0},
                          Case{"a clock that was set back", 90, -3'600'000, 90}, Case{"nothing runs", 0, 5000, 0}}) {
        mode.saved = {};
        mode.saved.curTimeDown = c.left;
        now = 1'800'000'000'000;
        mode.saved.exitTimeSpan = CommonGameModule::GameClock::GetUtcTimeSpan();
        now += c.away;
        mode.StartClock();
        EXPECT_EQ(mode.CurTimeDown(), c.after) << c.shows;
        EXPECT_EQ(mode.saved.exitTimeSpan, 0) << c.shows;
        mode.StopClock();
    }
}

}  // namespace
}  // namespace DrombPuzzle
