#include "framework/core/time/TimeModule.h"

#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "tests/framework/core/TestClock.h"

using namespace GameFramework;

namespace {

class TimeModuleTest : public testing::Test {
protected:
    TimeModuleTest() {
        TimeModule::ResetStatics();
        time.Init({});
        time.StartModule();
        Step(0);  // the first step finds an empty past
    }
    ~TimeModuleTest() override {
        time.Shutdown();
        MsgDispatcher::ClearEvent();
    }
    /// One frame; answers what was called in it.
    std::string Step(double seconds, float scale = 1) {
        clock.Pass(seconds);
        Clock::I().timeScale = scale;
        Clock::I().Advance(static_cast<float>(seconds));
        time.UpdateModule(Clock::I().delta, Clock::I().unscaledDelta);
        return std::exchange(calls, {});
    }
    TimeModule::CompleteHandler Done(std::string name) {
        return [this, name](int) { calls += name + " "; };
    }
    TimeModule::EveryHandle Tick(std::string name) {
        return [this, name](int, int left) { calls += name + std::to_string(left) + " "; };
    }

    TestClock clock;
    TimeModule time;
    std::string calls;
};

}  // namespace

TEST_F(TimeModuleTest, CountdownsFireOnceInOrderOfMaking) {
    EXPECT_EQ(time.SetCountDown(3, Done("a"), Tick("t")), 1);
    time.SetCountDown(2, Done("b"));
    time.SetDeadLineMs(0, Done("past"));
    EXPECT_EQ(time.SetCountDown(1, {}, Tick("never")), -1);
    EXPECT_EQ(Step(0.001), "past ");
    EXPECT_EQ(Step(1), "t1 ") << "1.999 s are left";
    EXPECT_EQ(Step(5), "a b ") << "its ticks end with it";
    EXPECT_EQ(Step(5), "");
}

TEST_F(TimeModuleTest, AHandlerMayRemoveAddAndThrow) {
    const int second = 2;
    time.SetCountDown(1, [&](int) {
        calls += "a ";
        time.RemoveTime(second);
        time.SetCountDownByMillisecond(0, Done("new"));
        throw std::runtime_error("no");
    });
    time.SetCountDown(1, Done("removed"));
    time.SetCountDown(1, Done("c"));
    EXPECT_THROW(Step(1), std::runtime_error);
    EXPECT_EQ(Step(0), "a c new ") << "a isn't called again";
}

TEST_F(TimeModuleTest, TickersDropTheExcessAndSurviveAClockSetBack) {
    time.SetEverySecond(Tick("s"), 2);
    time.SetEveryMinute(Tick("m"));
    EXPECT_EQ(Step(0.1), "m0 ") << "the first minute tick comes at once";
    EXPECT_EQ(Step(5), "s0 ");
    EXPECT_EQ(Step(1), "");
    EXPECT_EQ(Step(1), "s0 ");
    EXPECT_EQ(Step(-3600), "");
    EXPECT_EQ(Step(1) + Step(1), "s0 ");
    EXPECT_EQ(Step(60), "s0 m0 ");
    time.SetServerTime(time.GetNowTime() / 1000 + 7200);
    EXPECT_NEAR(time.GetNowTime() / 1000, static_cast<double>(time.GetNowTimeLong()) + 7200, 1);
}

TEST_F(TimeModuleTest, AClockSetBackKeepsNoCountdownLongerThanItsWholeTime) {
    time.SetCountDownByMillisecond(600, Done("result"));
    time.SetCountDown(3, Done("hint"));
    time.SetDeadLineMs(time.GetNowTime() + 600, Done("midnight"));
    EXPECT_EQ(Step(0.5), "");
    EXPECT_EQ(Step(-3600), "");
    EXPECT_EQ(Step(0.6), "result ");
    EXPECT_EQ(Step(2.4), "hint ");
    EXPECT_EQ(Step(3597.1), "midnight ") << "a moment of the day is where the clock says";
}

TEST_F(TimeModuleTest, DeadlinesFarAwayDontOverflow) {
    const double now = time.GetNowTime();
    time.SetDeadLine(static_cast<int>(now / 1000) + 3, Done("due"), Tick("t"));
    time.SetDeadLineStr(ToText(now / 1000 + 3e9), Done("never"), Tick("far"));
    EXPECT_THROW(time.SetDeadLineStr("soon", Done("x")), std::invalid_argument);
    EXPECT_EQ(Step(1.5), "t1 far2147483647 ");
    EXPECT_EQ(Step(1.5), "due far2147483647 ");
}

TEST_F(TimeModuleTest, LoopTimers) {
    const auto step = [this](int passed) { calls += std::to_string(passed) + " "; };
    const int plain = time.AddLoopTimer(30, true, step);
    const int scaled =
        time.AddLoopTimer(1.5f, false, true, true, [this](float passed) { calls += "f" + ToText(passed) + " "; });
    for (int i = 0; i < 29; ++i) Step(1, 0);
    EXPECT_EQ(Step(0.5, 0), "");
    EXPECT_EQ(Step(32, 0), "") << "a frame of more than a second doesn't count for unscaled ones";
    EXPECT_EQ(Step(0.9, 2), "30 f1.5 ");
    EXPECT_EQ(Step(0.9, 0), "") << "the excess was dropped";
    EXPECT_EQ(time.GetLoopTimerValue(plain), 31);

    MsgDispatcher::SendMessage(GlobalEventType::GameFocus, {false});
    EXPECT_EQ(Step(1, 100), "");
    MsgDispatcher::SendMessage(GlobalEventType::GameFocus, {true});
    for (int i = 0; i < 12; ++i) Step(1, 0);
    MsgDispatcher::SendMessage(GlobalEventType::NewGamePause, {true, GamePauseSource::AppFocus});
    EXPECT_EQ(std::exchange(calls, {}), "12 ") << "a pause hands over the part of the step";
    EXPECT_EQ(time.GetLoopTimerValue(plain), 43);

    time.PauseLoopTimer(scaled, [this](int passed) { calls += "paused" + std::to_string(passed); });
    EXPECT_EQ(Step(1, 100), "paused0");
    time.PlayLoopTimer(scaled);
    EXPECT_EQ(Step(1, 100), "f1.5 ");
    time.ResetLoopTimer(plain, true);
    EXPECT_EQ(time.GetLoopTimerValue(plain), 0);
}

TEST_F(TimeModuleTest, APauseMayMakeItsTimerAnew) {
    int id = 0;
    const std::function<void()> start = [&] {
        id = time.AddLoopTimer(30, true, [&](int passed) {
            calls += std::to_string(passed) + " ";
            time.RemoveLoopTimer(id);
            if (calls.size() < 100) start();
        });
    };
    start();
    for (int i = 0; i < 7; ++i) Step(1);
    MsgDispatcher::SendMessage(GlobalEventType::NewGamePause, {true, GamePauseSource::AppFocus});
    EXPECT_EQ(calls, "7 ") << "the new one begins with the next step";
}

TEST_F(TimeModuleTest, ATimerRemovedInTheFrameOfItsMakingNeverRuns) {
    LogCapture log;
    const int loop = time.AddLoopTimer(0.f, false, true, true, [this](float) { calls += "loop"; });
    time.RemoveLoopTimer(loop);
    time.RemoveEngineTimer(time.AddEngineTimer(
        0, true, [this] { calls += "engine"; }, {}, [this] { calls += "second"; }));
    EXPECT_EQ(Step(1) + Step(1), "");
    EXPECT_EQ(log.Count("未找到"), 0);
    time.RemoveLoopTimer(loop);
    Step(1);
    EXPECT_EQ(time.GetLoopTimerValue(loop), 0);
    EXPECT_TRUE(log.Has("RemoveLoopTimer，未找到对应ID[1]的数据类"));
    EXPECT_TRUE(log.Has("GetLoopTimerValue，未找到对应ID[1]的数据类"));
}

TEST_F(TimeModuleTest, EngineTimers) {
    time.AddEngineTimer(
        3, true, [this] { calls += "done "; }, [this](float passed) { calls += ToText(passed) + " "; },
        [this] { calls += "s "; });
    EXPECT_EQ(Step(1), "s 1 ");
    EXPECT_EQ(Step(1), "s 2 ");
    EXPECT_EQ(Step(1), "s 3 done ");
    EXPECT_EQ(Step(1), "");

    time.AddEngineEverySecondTimer(true, [this] { calls += "t "; });
    EXPECT_EQ(Step(3), "t ");
    EXPECT_EQ(Step(0) + Step(0) + Step(0), "t t ") << "it catches up, one a frame";

    time.AddEngineTimer(1, false, [this] {
        calls += "once ";
        throw std::runtime_error("no");
    });
    EXPECT_THROW(Step(1, 0), std::runtime_error);
    EXPECT_EQ(Step(1, 0), "once ") << "from the throwing step, and never again";
}

TEST(TimeHelper, Texts) {
    struct Case {
        std::string text;
        const char* expected;
    };
    for (const Case& c :
         {Case{TimeHelper::ToHHMMSS(3725), "1:02:05"}, Case{TimeHelper::ToHHMMSS(90000), "25:00:00"},
          Case{TimeHelper::ToDDHHMMSS(86399), "23h59m59s"}, Case{TimeHelper::ToDDHHMMSS(86400), "1d00h00m"},
          Case{TimeHelper::MSecondToString(5023), "5.023"}, Case{TimeHelper::MSecondToString(65023), "1:05.023"},
          Case{TimeHelper::ToMMSS({3, 7}), "03:07"}, Case{TimeHelper::ToMMSS({}), ""},
          Case{TimeHelper::ToLongTimeString(0), "Thursday, January 1, 1970 8:00:00 AM"}})
        EXPECT_EQ(c.text, c.expected);
}

TEST(TimeHelper, Timestamps) {
    TestClock clock;
    EXPECT_EQ(TimeHelper::ToTimestamp(DateTime::Of(1970, 1, 1, 8, 0, 1)), 1);
    EXPECT_EQ(TimeHelper::ToDateTime(0), DateTime::Of(1970, 1, 1, 8));
    EXPECT_EQ(TimeHelper::ToTimestampLong(TimeHelper::ToDateTime(int64_t{1709210096789})), 1709210096789);
    EXPECT_EQ(DateTime::Of(2024, 2, 30).Text("yyyy-M-d"), "2024-3-1");
    EXPECT_EQ(DateTime::Of(1969, 12, 31, 23, 59, 58).Text(), "1969-12-31 23:59:58");
    const DateTime now = DateTime::Now();
    EXPECT_EQ(TimeHelper::ToSDKNotificationData(-1, 2.5f, -1, -1), now.AddMinutes(150).Text("yyyy-MM-dd HH:mm"));
    EXPECT_EQ(TimeHelper::ToSDKNotificationFixedData(1, 9, 30, 0), now.AddDays(1).Text("yyyy-MM-dd") + " 09:30");
}
