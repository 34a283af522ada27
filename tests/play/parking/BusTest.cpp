#include "games/parking/challenges/BusScreens.h"
#include "games/parking/street/NPCControl.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

using UI::BusMenu::BusLevelUI;

/// Levels in which a bus is late. None is offered for now; this is how they go.
class ParkingBus : public ScreensPlayer {
protected:
    static constexpr const char* Space = "Proj_Tavik.UI.BusMenu";
    void SetUp() override {
        ScreensPlayer::SetUp();
        ASSERT_TRUE(GoToLevel(12));
        OfferBuses();
    }
    /// Again after a start, which reads the tables anew.
    static void OfferBuses() {
        for (int id = 1; id <= 4; ++id) {
            BusChallengeLevelConfig row;
            row.id = id, row.load_level_id = id < 4 ? 20 : 57, row.reward_coin = 70, row.limit_time = 60;
            ConfigMgr::Instance().dicBusChallengeLevel.Add(id, row);
        }
    }
    bool PlaysABus() {
        UIModuleHelp::Open("BusChallengeUI", {}, Space);
        if (!TapIn("BusChallengeUI", "Btn_Play") || !WaitForWindow("BusLevelUI") ||
            !WaitUntil([&] { return CanPlay(); }))
            return false;
        Game().Cars().front()->isBus = true;
        Wait(1);
        return true;
    }
};

TEST_F(ParkingBus, ComesOutInTime) {
    EXPECT_EQ(BusLevelUI::Stage(25, 30), 0);
    EXPECT_EQ(BusLevelUI::Stage(20, 30), 1);
    EXPECT_EQ(BusLevelUI::Stage(10, 30), 2);
    const int before = Gold();
    ASSERT_TRUE(PlaysABus());
    EXPECT_TRUE(Find("Img_busDialog"));
    EXPECT_FALSE(Find("Btn_UFO"));
    Shot("parking-bus-asks");
    ASSERT_TRUE(DragNext(false));
    Wait(0.5f);
    EXPECT_FALSE(Find("Img_busDialog"));
    EXPECT_TRUE(Find("timeSlider"));
    Shot("parking-bus");
    ASSERT_TRUE(WaitUntil([&] { return IsOpen("GameChallengeSuccessUI") || (DragNext(true), Wait(0.25f), false); }, 60))
        << "the other cars may stay";
    EXPECT_EQ(Gold(), before + 70);
    EXPECT_EQ(Errors(), "");
}

/// Wherever the system ends the app after it, its coins are there once, and the player's own level is next.
TEST_F(ParkingBus, IsPaidOnceWhateverEndsIt) {
    const int before = Gold();
    enum { AtOnce, OnTheResult, AfterIt };
    for (const int killed : {AtOnce, OnTheResult, AfterIt}) {
        SCOPED_TRACE(killed);
        const int paid = before + 70 * (killed + 1);
        OfferBuses();
        ASSERT_TRUE(PlaysABus());
        ASSERT_TRUE(WaitUntil([&] { return Gold() == paid || (DragNext(true), Wait(0.25f), false); }, 60));
        if (killed >= OnTheResult) ASSERT_TRUE(WaitForWindow("GameChallengeSuccessUI"));
        if (killed >= AfterIt) ASSERT_TRUE(TapWhenReady("btnNext") && WaitToPlay());
        ASSERT_TRUE(Kill());
        EXPECT_EQ(Gold(), paid);
        EXPECT_EQ(Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
        EXPECT_EQ(Levels().GetlevelID(), 12);
    }
    EXPECT_TRUE(PlayLevel() && GoOn());
    EXPECT_EQ(Errors(), "");
}

TEST_F(ParkingBus, ALateOneGoesOnForAVideo) {
    ASSERT_TRUE(PlaysABus());
    Game().Fail(ChallengeFialReason::OutTime);
    ASSERT_TRUE(WaitForWindow("BossChallengeFailUI"));
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_add_time") && WaitForWindow("BusLevelUI"));
    EXPECT_NEAR(Game().limits.Seconds(), 10, 1);
    EXPECT_EQ(Errors(), "");
}

TEST_F(ParkingBus, AUfoLiftsSomebodyOffTheBoard) {
    Levels().Bus().busChallengeID = 4;
    ASSERT_TRUE(PlaysABus());
    const auto people = [] { return Scenes::FindComponents<NPCControl>().size(); };
    const size_t before = people();
    ASSERT_GT(before, 0u);
    ASSERT_TRUE(TapWhenReady("Btn_UFO"));
    Wait(0.5f);
    Shot("parking-bus-ufo");
    EXPECT_TRUE(Game().IsPause());
    ASSERT_TRUE(TapWhenReady("Btn_cancelUse"));
    EXPECT_FALSE(Game().IsPause());
    ASSERT_TRUE(TapWhenReady("Btn_UFO") && TapWhenReady("Img_showNPC"));
    Wait(0.8f);
    Shot("parking-bus-ufo-lifts");
    EXPECT_EQ(Levels().Bus().ufoNum, 0);
    ASSERT_TRUE(WaitUntil([&] { return !Game().IsPause(); }));
    EXPECT_EQ(people(), before - 1);
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("Btn_addUFO") && TapIn("BuyUfoUI", "Btn_BuyUFO"));
    ASSERT_TRUE(WaitUntil([&] { return Levels().Bus().ufoNum == 2; }));
    Wait(1);
    Shot("parking-bus-more-ufos");
    ASSERT_TRUE(TapWhenReady("Btn_Close") && WaitUntilClosed("BuyUfoUI"));
    EXPECT_FALSE(Game().IsPause());
    EXPECT_EQ(TextOf("Txt_ufoNum"), "2");
    ASSERT_TRUE(TapWhenReady("CloseBtn") && WaitUntilClosed("BusLevelUI") && WaitToPlay());
    EXPECT_EQ(Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Levels().Bus().ufoNum, 2);
    EXPECT_EQ(Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
