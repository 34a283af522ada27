// What daily gifts hold, and where their wheel stops.
#include <gtest/gtest.h>

#include "framework/core/time/DateTime.h"
#include "framework/core/time/TimeHelper.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/gifts/WheelRewardUICtrl.h"
#include "tests/games/watersort/data/GameTables.h"

namespace DrombPuzzle {
namespace {

using CommonGameModule::Wheel;

TEST(Gifts, TheWheelStopsWithItsPrizeUnderThePointer) {
    const GameTables tables;
    const Wheel wheel{.slots = 8, .clockwise = true};
    for (float start : {0.f, 135.f, -45.f, -1035.f, 359.5f})
        for (int slot = 0; slot < wheel.slots; ++slot) {
            const auto plan = WheelRewardUICtrl::PlanSpin(start, wheel, slot);
            const float end = plan.AngleAt(plan.Seconds());
            EXPECT_EQ(wheel.SlotAt(end), slot) << start;
            EXPECT_NEAR(std::remainder(end - 45.f * static_cast<float>(slot), 360.f), 0, 0.01f);
            EXPECT_NEAR(std::remainder(plan.AngleAt(0) - start, 360.f), 0, 0.01f) << "it goes on from where it stood";
            float before = plan.AngleAt(0);
            for (float time = 0; time < plan.Seconds(); time += 0.1f) {
                EXPECT_LE(plan.AngleAt(time), before) << "always the same way";
                before = plan.AngleAt(time);
            }
            EXPECT_LT(plan.Seconds(), 9);
        }
}

TEST(Gifts, ChancesAreWhatIsPrinted) {
    const GameTables tables({{"NormalAwardConfig", R"({"Datas": [{"AwardID": 1001, "FreeAwards": [],
        "ADAwards": [{"datas": [0, 1, 1, 5]}, {"datas": [0, 2, 2, 745]}, {"datas": [5, 1, 1, 250]}, {"datas": [0, 9]}]}]})"}});
    const Ref<EvDayRewardSystem> cards = New<EvDayRewardSystem>();
    cards->InitConfig();
    for (const char* line : {"1-1", ":00%;", "2-2", ":74%;", ":25%;"})
        EXPECT_NE(cards->infoContent.find(line), std::string::npos) << line << " in " << cards->infoContent;
    constexpr int draws = 4000;
    int others = 0;
    for (const ComRewardData& reward : cards->RefreshRewardDatas(Args::Of(true, draws)))
        others += reward.RewardType == 5;
    EXPECT_NEAR(others, draws / 4, 120);

    const std::vector<ComRewardData> none = cards->RefreshRewardDatas(Args::Of(false, 3));
    ASSERT_EQ(none.size(), 3u) << "an empty list gives a few coins each";
    EXPECT_EQ(none.front().RewardNum, 10);
    DestroyNow(cards.Get());
}

TEST(Gifts, ADayEndsWithItsLastSecond) {
    using GameFramework::DateTime;
    const auto at = [](int day, int hour, int minute, int second) {
        return GameFramework::TimeHelper::ToTimestampLong(DateTime::Of(2027, 3, day, hour, minute, second));
    };
    EvDayRewardData data;
    EXPECT_FALSE(data.IsSameDay(at(5, 12, 0, 0)));
    data.SetDay(at(5, 12, 0, 0));
    EXPECT_TRUE(data.IsSameDay(at(5, 0, 0, 0)));
    EXPECT_TRUE(data.IsSameDay(at(5, 23, 59, 59) + 999));
    EXPECT_FALSE(data.IsSameDay(at(6, 0, 0, 0)));
    EXPECT_FALSE(data.IsSameDay(at(4, 23, 59, 59)));
}

}  // namespace
}  // namespace DrombPuzzle
