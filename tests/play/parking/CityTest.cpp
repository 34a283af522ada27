#include "tests/play/parking/CityVisitor.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

EGuideState Step(int id) { return GuideSystem::I().GetGuideState(id); }

/// Who reaches level 8 sees the button, goes there through the clouds, and has a house, coins and a tree after a minute.
TEST(ParkingCity, AFirstVisit) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(7));
    EXPECT_FALSE(player.Find("btn_city"));
    ASSERT_TRUE(player.Board(8));
    const double begun = Clock::I().time;
    ASSERT_TRUE(player.GoToCity());
    for (int id = 1; id <= 5; ++id) {
        ASSERT_TRUE(player.WaitUntil([&] { return Step(id) == EGuideState::Runing; }, 10)) << id << player.Errors();
        player.Wait(3);  // he reads
        player.Shot(Format("parking-city-guide-{0}", id));
        player.FollowGuide();
        ASSERT_TRUE(player.WaitUntil([&] { return Step(id) == EGuideState::Over; }, 2)) << id;
    }
    player.Wait(1);
    EXPECT_LT(Clock::I().time - begun, 60);
    EXPECT_EQ(player.Areas().Area(101)->DecorateId, (std::vector{10100, 10103}));
    EXPECT_EQ(player.Gold(), 10);
    ASSERT_TRUE(player.TapWhenReady("btnClose"));
    player.Wait(1.5f);
    player.Shot("parking-city-taught");
    ASSERT_TRUE(player.GoBack());
    player.Wait(1);
    player.Shot("parking-city-back");

    // The next day coins wait, once.
    player.SetClock(int64_t(1'830'000'000) * 1000);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    player.SetClock(int64_t(1'830'090'000) * 1000);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    EXPECT_EQ(player.Areas().GetAddupMoneyNumber(101), 11);
    player.Shot("parking-city-next-day");
    player.TapSign(101, "goldImg");
    ASSERT_TRUE(player.WaitUntil([&] { return player.TextOf("textGoldCount") == "21"; }, 5));
    EXPECT_EQ(player.Errors(), "");
}

int PriceOf(const std::vector<int>& things) {
    int sum = 0;
    for (const int id : things) sum += ConfigMgr::Instance().dicDecorate.At(id).price;
    return sum;
}

/// Everything on the island is built by taps, and the app is killed again and again meanwhile: what was bought is there
/// once, what was paid is gone once.
TEST(ParkingCity, TheWholeIsland) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(150) && player.GoToCity());
    player.Levels().userDataManager->AddGold(200'000);
    ASSERT_TRUE(player.WaitUntil([&] { return player.FollowGuide(), Step(5) == EGuideState::Over; }, 60));
    ASSERT_TRUE(player.TapWhenReady("btnClose"));
    const auto owned = [&] {
        std::vector<int> all;
        for (const auto& [id, area] : player.Areas().Areas()) all.insert(all.end(), area.DecorateId.begin(), area.DecorateId.end());
        return all;
    };
    int64_t now = 1'830'000'000;
    const int before = player.Gold() + PriceOf(owned());
    for (int visit = 0; visit < 8 && owned().size() < ConfigMgr::Instance().dicDecorate.Count(); ++visit) {
        for (const auto& [id, area] : player.Areas().Areas()) {
            SCOPED_TRACE(Format("visit {0}, area {1}", visit, id));
            ASSERT_TRUE(player.BringIntoView(id));
            if (!area.IsBuilt()) {
                player.TapSign(id, "toUnLockBtn");
                ASSERT_TRUE(player.TapWhenReady("btnBuild"));
                player.Wait(2);
                ASSERT_TRUE(area.IsBuilt());
            }
            if (player.Areas().WholeDecorate(id)) continue;
            player.TapSign(id, "DecorateBtn");
            ASSERT_TRUE(player.WaitFor("DecorateUI", 3));
            player.Wait(0.5f);
            for (int tap = 0; tap < 4 && player.Find("DecorateUI"); ++tap) {
                player.NextVideo("watched");
                if (!player.TapIfSeen("btnGoldBuy")) player.TapIfSeen("btnAdBuy");
                player.Wait(1);
            }
            if (player.Find("DecorateUI")) ASSERT_TRUE(player.TapWhenReady("btnClose"));
            player.Wait(1);
        }
        const auto things = owned();
        const int gold = player.Gold();
        player.Wait(0.05f);
        player.SetClock((now += 1000) * 1000);
        ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
        EXPECT_EQ(owned(), things);
        EXPECT_EQ(player.Gold(), gold);
        ASSERT_TRUE(player.GoToCity());
    }
    player.Shot("parking-city-whole");
    const auto things = owned();
    EXPECT_EQ(things.size(), ConfigMgr::Instance().dicDecorate.Count());
    EXPECT_EQ(std::set<int>(things.begin(), things.end()).size(), things.size());
    printf("all %zu things cost %d; %d of %d coins are left, and nobody harvested\n", things.size(), PriceOf(things), player.Gold(), before);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
