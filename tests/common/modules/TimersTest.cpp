#include "common/timers/Countdown.h"
#include "common/timers/DayWindow.h"
#include "common/timers/TimeToRefreshControl.h"
#include "tests/common/modules/SharedGame.h"

namespace CommonGameModule {
namespace {

using GameFramework::DateTime;
using GameFramework::TimeHelper;

int64_t Stamp(int month, int day, int hour = 0, int minute = 0) {
    return TimeHelper::ToTimestampLong(DateTime::Of(2027, month, day, hour, minute));
}
std::string Text(int64_t stamp) { return TimeHelper::ToDateTime(stamp).Text("MM-dd HH:mm"); }

TEST(RefreshScheduleTest, NextRefreshOfEachKind) {
    using Timing = StoreRefreshTiming;
    const struct {
        const char* what;
        Timing timing;
        std::vector<int> params;
        int64_t now;
        const char* next;
    } cases[] = {
        {"from Wednesday to Friday", Timing::DayOfWeek, {1, 5}, Stamp(1, 13, 10), "01-15 00:00"},
        {"from Friday to Monday", Timing::DayOfWeek, {1, 5}, Stamp(1, 15, 10), "01-18 00:00"},
        {"the same day only a week later", Timing::DayOfWeek, {3}, Stamp(1, 13, 10), "01-20 00:00"},
        {"Sunday is 0", Timing::DayOfWeek, {0}, Stamp(1, 13, 10), "01-17 00:00"},
        {"a later hour of the day", Timing::Hour, {10, 22}, Stamp(1, 31, 12), "01-31 22:00"},
        {"over the end of a month", Timing::Hour, {0, 12}, Stamp(1, 31, 23), "02-01 00:00"},
        {"a later day of the month", Timing::DayOfMonth, {1, 15}, Stamp(4, 10, 10), "04-15 00:00"},
        {"the next month", Timing::DayOfMonth, {1, 15}, Stamp(4, 20, 10), "05-01 00:00"},
        {"a day that the month lacks", Timing::DayOfMonth, {31}, Stamp(4, 20, 10), "05-01 00:00"},
        {"an hour from now", Timing::Fixed, {3600}, Stamp(1, 13, 10), "01-13 11:00"},
    };
    for (const auto& each : cases)
        EXPECT_EQ(Text(RefreshSchedule{each.timing, each.params}.After(each.now)), each.next) << each.what;
}

TEST(RefreshScheduleTest, WhatIsDueMovesOn) {
    const std::vector<int> hour{3600}, midnight{0}, none, zero{0};
    const RefreshSchedule fixed{StoreRefreshTiming::Fixed, hour}, daily{StoreRefreshTiming::Hour, midnight};

    int64_t next = Stamp(1, 13, 10);
    EXPECT_FALSE(fixed.Due(next, Stamp(1, 13, 9, 59)));
    EXPECT_TRUE(fixed.Due(next, Stamp(1, 13, 12, 30)));
    EXPECT_EQ(Text(next), "01-13 13:00") << "whole intervals, one refresh for all that were missed";

    next = 0;
    EXPECT_TRUE(daily.Due(next, Stamp(1, 13, 10))) << "the first one comes at once";
    EXPECT_EQ(Text(next), "01-14 00:00");

    // The clock was weeks ahead and is right again.
    next = Stamp(3, 1);
    LogCapture log;
    EXPECT_FALSE(daily.Due(next, Stamp(1, 13, 10))) << "no second refresh for turning the clock";
    EXPECT_EQ(Text(next), "01-14 00:00");
    EXPECT_TRUE(log.Has("farther away"));

    // Tables that name no time give no refresh each second.
    for (const auto& [timing, params] :
         {std::pair(StoreRefreshTiming::Fixed, zero), {StoreRefreshTiming::Hour, none}}) {
        next = 0;
        EXPECT_FALSE((RefreshSchedule{timing, params}.Sound()));
        EXPECT_FALSE((RefreshSchedule{timing, params}.Due(next, Stamp(1, 13))));
    }
}

struct TimeToRefreshTest : SharedGame {
    struct Module : Object {
        std::vector<std::string> refreshed;
        int64_t left = -1;
        void OnRefresh(int64_t time) { refreshed.push_back(Text(time)); }
        void OnCountdown(int64_t ms) { left = ms; }
    };
    void Listen(Module& module, int hour, int64_t last) {
        TimeToRefreshControl::I().AddRefreshHandle(hour, last, Bind<&Module::OnRefresh>(&module),
                                                   Bind<&Module::OnCountdown>(&module), 86400);
    }
    void Forget(Module& module, int hour) {
        TimeToRefreshControl::I().RemoveRefreshHandle(hour, Bind<&Module::OnRefresh>(&module),
                                                      Bind<&Module::OnCountdown>(&module));
    }
};

TEST_F(TimeToRefreshTest, OneRefreshADayAtItsHour) {
    Module fresh, early, tomorrow;
    SetTime("20270113030000");
    Listen(fresh, 0, 0);
    Listen(early, 5, 0);
    Listen(tomorrow, 24, Stamp(1, 13));
    Seconds(2);
    EXPECT_THAT(fresh.refreshed, testing::ElementsAre("01-13 00:00"));
    EXPECT_THAT(early.refreshed, testing::ElementsAre("01-12 05:00")) << "today's hour hasn't come yet";
    EXPECT_TRUE(tomorrow.refreshed.empty());
    EXPECT_NEAR(static_cast<double>(fresh.left), 21 * 3600e3, 3000);

    GoTo("20270116040000");  // days without the game
    EXPECT_THAT(fresh.refreshed, testing::ElementsAre("01-13 00:00", "01-16 00:00"));
    EXPECT_THAT(tomorrow.refreshed, testing::ElementsAre("01-16 00:00"));
}

TEST_F(TimeToRefreshTest, AModuleThatLeavesTakesNobodyAlong) {
    Module first, second, other;
    Listen(first, 0, Stamp(1, 13));
    Listen(second, 0, Stamp(1, 13));
    Listen(other, 0, Stamp(1, 12));
    Seconds(2);  // `other` was due, so its stamp has moved
    Forget(first, 0);
    Forget(other, 0);
    GoTo("20270114000010");
    EXPECT_TRUE(first.refreshed.empty());
    EXPECT_EQ(other.refreshed.size(), 1u);
    EXPECT_EQ(second.refreshed.size(), 1u);
}

TEST_F(TimeToRefreshTest, AClockThatWasAheadDoesntStopTheDays) {
    Module module;
    Listen(module, 0, Stamp(3, 1));
    Seconds(2);
    EXPECT_THAT(module.refreshed, testing::ElementsAre("01-13 00:00"));
}

TEST_F(TimeToRefreshTest, HandlersFiledUnderArgumentsGetThem) {
    std::vector<std::string> heard;
    const auto args = std::make_shared<const Args>(Args{"shop"});
    const RefreshDelegateV2 handler(
        [&](int64_t, const Args& given) { heard.push_back(given.Empty() ? "plain" : given[0].Text()); });
    auto& control = TimeToRefreshControl::I();
    control.AddRefreshHandleV2(0, 0, handler, {}, 86400, args);
    control.AddRefreshHandleV2(0, 0, handler, {}, 86400);
    Seconds(2);
    EXPECT_THAT(heard, testing::ElementsAre("plain", "shop"));
    control.RemoveRefreshHandleV2(0, {}, {}, args);
    GoTo("20270114000010");
    EXPECT_THAT(heard, testing::ElementsAre("plain", "shop", "plain"));
}

struct OfferData {
    int seconds = 0;
    int64_t leftAt = 0;
    FIELDS(seconds, leftAt)
};
class OfferManager : public CountdownManager<OfferData, &OfferData::seconds, &OfferData::leftAt> {};

struct CountdownTest : SharedGame {
    OfferManager record;
    int ticks = 0, ends = 0;

    std::unique_ptr<Countdown> Make() {
        auto countdown = std::make_unique<Countdown>([this] {
            return GameFramework::AwayCountdown{record.data.seconds, record.data.leftAt};
        });
        countdown->onSecond = [this] { ++ticks; };
        countdown->onEnd = [this] { ++ends; };
        return countdown;
    }
    static void Seconds(int count) {
        for (int i = 0; i < count; ++i) {
            SharedGame::Seconds(1);
            GameFramework::GameFrameEntry::GetModule<GameFramework::TimeModule>()->UpdateModule(1, 1);
        }
    }
    static void Pause(bool on) {
        GameFramework::MsgDispatcher::SendMessage(GameFramework::GlobalEventType::GamePause, {on});
    }
};

TEST_F(CountdownTest, TimeAwayCountsOnce) {
    auto countdown = Make();
    countdown->Start(100);
    Seconds(10);
    EXPECT_NEAR(countdown->Seconds(), 90, 1);
    EXPECT_NEAR(ticks, 10, 1);
    record.OnSave();
    Seconds(10);
    Pause(false);  // without a pause before it
    EXPECT_NEAR(countdown->Seconds(), 80, 1) << "a save in between takes nothing off";

    Pause(true);
    Seconds(10);
    record.OnSave();
    Seconds(10);
    EXPECT_NEAR(countdown->Seconds(), 80, 1) << "it stands";
    Pause(false);
    EXPECT_NEAR(countdown->Seconds(), 60, 1);

    record.OnSave();
    countdown.reset();  // the app is closed
    Seconds(30);
    countdown = Make();
    countdown->Resume();
    EXPECT_NEAR(countdown->Seconds(), 30, 1);
    Pause(true);
    Seconds(40);
    EXPECT_EQ(ends, 0);
    Pause(false);
    EXPECT_EQ(ends, 1) << "it has run out meanwhile";
    Seconds(5);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(countdown->Seconds(), 0);

    countdown->Start(3);
    Seconds(6);
    EXPECT_EQ(ends, 2) << "while one looks on";
}

TEST_F(CountdownTest, WhatIsOnOfferWaitsForItsStart) {
    auto countdown = Make();
    record.data.seconds = 100;
    record.OnSave();
    Seconds(10);
    for (const bool on : {true, false}) Pause(on);  // the player looks at another app
    Seconds(10);
    EXPECT_EQ(countdown->Seconds(), 100);
    countdown->Start(100);
    Seconds(10);
    EXPECT_NEAR(countdown->Seconds(), 90, 1);
}

TEST_F(CountdownTest, ADayEndsAtMidnight) {
    DayWindow day;
    EXPECT_FALSE(day.IsSameDay());
    day.SetDay();
    EXPECT_TRUE(day.IsSameDay());
    EXPECT_EQ(Text(day.getDayLimitTimeSpam_Min), "01-13 00:00");
    EXPECT_TRUE(day.IsSameDay(day.getDayLimitTimeSpam_Min + 86'399'999)) << "its last second is a whole one";
    for (const char* other : {"20270114000000", "20270112235959"}) {
        SetTime(other);
        EXPECT_FALSE(day.IsSameDay()) << other;
    }
}

}  // namespace
}  // namespace CommonGameModule
