#include "engine/anim/ClipPlayer.h"
#include "engine/input/Input.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/challenges/BusScreens.h"
#include "games/parking/street/NPCControl.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

using UI::BusMenu::BusLevelUI;

/// Levels in which a bus is late. Players don't get them yet: a switch offers one in each level.
class ParkingBus : public ScreensPlayer {
protected:
    void SetUp() override {
        ScreensPlayer::SetUp();
        ASSERT_TRUE(GoToLevel(12));
    }
    /// In the next level where nothing else comes.
    bool IsOffered() {
        level = level < 14 ? level + 1 : 16;
        Levels().isUnlockBusChallenge = true;  // each start of the game begins without
        User().userData.hasCheckedBusLevel = false;
        MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        return WaitForWindow("BusChallengeUI");
    }
    int level = 12;
    bool PlaysABus() {
        return IsOffered() && TapIn("BusChallengeUI", "Btn_Play") && WaitForWindow("BusLevelUI") &&
               WaitUntil([&] { return Game().GetBus().first && Find("Img_busDialog"); }) && (Wait(1), true);
    }
    bool LiftsSomebody() {
        const size_t before = People();
        return TapWhenReady("Btn_UFO") && TapWhenReady("Img_showNPC") &&
               WaitUntil([&] { return !Game().IsPause() && People() < before; });
    }
    /// The other cars may stay.
    bool HelpsItOut() {
        const int before = Gold();
        while (People() > 0)
            if (!LiftsSomebody()) return false;
        return WaitUntil([&] { return Gold() > before || (DragNext(true), Wait(0.25f), false); }, 60);
    }
    static size_t People() { return Scenes::FindComponents<NPCControl>().size(); }
    static int Reward(int bus) { return Tables().dicBusChallengeLevel.At(bus).reward_coin; }
};

TEST_F(ParkingBus, IsOfferedOnceALevelAndComesOutInTime) {
    EXPECT_EQ(BusLevelUI::Stage(25, 30), 0);
    EXPECT_EQ(BusLevelUI::Stage(20, 30), 1);
    EXPECT_EQ(BusLevelUI::Stage(10, 30), 2);
    ASSERT_TRUE(IsOffered());
    Wait(1);
    Shot("parking-bus-offer");
    ASSERT_TRUE(TapWhenReady("Btn_Cancel") && WaitToPlay());
    Levels().ReplayLevel(true);
    Wait(3);
    ASSERT_TRUE(WaitToPlay());
    EXPECT_FALSE(IsOpen("BusChallengeUI")) << "he has just declined it";

    const int before = Gold();
    ASSERT_TRUE(PlaysABus());
    EXPECT_FALSE(Find("Btn_UFO"));
    Shot("parking-bus-asks");
    const auto passengers = Scenes::FindComponents<AnimatorWalk>();
    ASSERT_FALSE(passengers.empty());
    auto* states = passengers.front()->Owner()->Get<ClipStates>();
    EXPECT_TRUE(WaitUntil([&] { return states->State() == "Shout"; }, 6));
    ASSERT_TRUE(DragNext(false));
    Wait(0.5f);
    EXPECT_FALSE(Find("Img_busDialog"));
    ASSERT_TRUE(Find("timeSlider"));
    EXPECT_FALSE(PointOf(*Find("timeSlider"))) << "cars behind it must hear the finger";
    Shot("parking-bus");
    ASSERT_TRUE(HelpsItOut() && WaitForWindow("GameChallengeSuccessUI"));
    EXPECT_EQ(Gold(), before + Reward(1));
    ASSERT_TRUE(TapWhenReady("btnNext") && WaitToPlay());
    EXPECT_EQ(Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
    EXPECT_EQ(Errors(), "");
}

/// Wherever the system ends the app after it, its coins are there once, and the player's own level is next.
TEST_F(ParkingBus, IsPaidOnceWhateverEndsIt) {
    int paid = Gold();
    enum { AtOnce, OnTheResult, AfterIt };
    for (const int killed : {AtOnce, OnTheResult, AfterIt}) {
        SCOPED_TRACE(killed);
        Levels().Bus().isNeedGuide = false, Levels().Bus().ufoNum = 2;
        ASSERT_TRUE(PlaysABus() && HelpsItOut());
        paid += Reward(killed + 1);
        if (killed >= OnTheResult) ASSERT_TRUE(WaitForWindow("GameChallengeSuccessUI"));
        if (killed >= AfterIt) ASSERT_TRUE(TapWhenReady("btnNext") && WaitToPlay());
        ASSERT_TRUE(Kill());
        EXPECT_EQ(Gold(), paid);
        EXPECT_EQ(Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
        EXPECT_EQ(Levels().GetlevelID(), level);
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
    Levels().Bus().busChallengeID = 2;  // from here on somebody walks there
    ASSERT_TRUE(PlaysABus());
    const size_t before = People();
    ASSERT_GT(before, 0u);
    // The first one is explained: until it is used, the level waits.
    Shot("parking-bus-ufo-guide");
    EXPECT_TRUE(Game().IsPause());
    EXPECT_TRUE(Find("Img_guideDialog"));
    EXPECT_FALSE(TapIfSeen("CloseBtn"));
    ASSERT_TRUE(TapWhenReady("Btn_UFO"));
    Wait(0.5f);
    Shot("parking-bus-ufo");
    EXPECT_TRUE(Game().IsPause());
    ASSERT_TRUE(TapWhenReady("Btn_cancelUse"));
    EXPECT_FALSE(Game().IsPause());
    ASSERT_TRUE(TapWhenReady("Btn_UFO") && TapWhenReady("Img_showNPC"));
    Wait(0.6f);
    Shot("parking-bus-ufo-lifts");
    EXPECT_EQ(Levels().Bus().ufoNum, 0);
    ASSERT_TRUE(WaitUntil([&] { return !Game().IsPause(); }));
    EXPECT_EQ(People(), before - 1);
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("Btn_addUFO") && TapIn("BuyUfoUI", "Btn_BuyUFO"));
    ASSERT_TRUE(WaitUntil([&] { return Levels().Bus().ufoNum == 2; }));
    Wait(1);
    Shot("parking-bus-more-ufos");
    EXPECT_TRUE(Game().IsPause());
    ASSERT_TRUE(TapWhenReady("Btn_Close") && WaitUntilClosed("BuyUfoUI"));
    EXPECT_FALSE(Game().IsPause());
    EXPECT_EQ(TextOf("Txt_ufoNum"), "2");
    ASSERT_TRUE(TapWhenReady("CloseBtn") && WaitUntilClosed("BusLevelUI") && WaitToPlay());
    EXPECT_EQ(Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Levels().Bus().ufoNum, 2);
    EXPECT_EQ(Errors(), "");
}

/// Second taps neither call him back nor send another after somebody who is already on his way up. Until he is there
/// the level waits, whatever is tapped.
TEST_F(ParkingBus, HastyFingersSpendOneUfoForEachPerson) {
    Levels().Bus() = {.currentID = 6, .busChallengeID = 6, .isNeedGuide = false, .ufoNum = 2};
    ASSERT_TRUE(PlaysABus());
    ASSERT_EQ(People(), 2u);
    for (const size_t left : {1, 0}) {
        const auto place = PointOf(*Find("Btn_UFO"));
        ASSERT_TRUE(place);
        TapAt(*place);
        TapAt(*place);
        ASSERT_TRUE(TapWhenReady("Img_showNPC"));
        Wait(0.3f);
        for (const char* button : {"Btn_addUFO", "Btn_UFO", "CloseBtn"}) TapIfSeen(button);
        Wait(0.3f);
        EXPECT_TRUE(Game().IsPause() && IsOpen("BusLevelUI") && !IsOpen("BuyUfoUI") && !Find("MaskBg"));
        ASSERT_TRUE(TapWhenReady("btn_pause") && TapWhenReady("btn_continue"));
        ASSERT_TRUE(WaitUntil([&] { return !Game().IsPause(); }, 3));
        EXPECT_EQ(People(), left);
        EXPECT_EQ(Levels().Bus().ufoNum, int(left));
    }
    EXPECT_EQ(Errors(), "");
}

/// On a slow phone the second one had opened its window, too, or led away below the first one's.
TEST_F(ParkingBus, OfTwoQuickTapsTheFirstCounts) {
    Levels().Bus() = {.currentID = 6, .busChallengeID = 6, .isNeedGuide = false, .ufoNum = 0};
    ASSERT_TRUE(PlaysABus());
    for (const auto& [first, second, window] : {std::tuple("btn_pause", "Btn_addUFO", "GamePauseNewUI"),
                                                {"Btn_addUFO", "btn_pause", "BuyUfoUI"},
                                                {"btn_pause", "CloseBtn", "GamePauseNewUI"}}) {
        SCOPED_TRACE(Format("{0}, {1}", first, second));
        const size_t before = GameFramework::UIModule::I().UIList().Count();
        for (const Vec2 at : {*PointOf(*Find(first)), *PointOf(*Find(second))}) {
            Input::Feed({0, TouchPhase::Began, at, {}});
            Step();
            Input::Feed({0, TouchPhase::Ended, at, {}});
            Step();
        }
        Wait(1);
        EXPECT_TRUE(IsOpen(window) && IsOpen("BusLevelUI"));
        EXPECT_EQ(GameFramework::UIModule::I().UIList().Count(), before + 1);
        GameFramework::UIModule::I().CloseForName(window);
        Wait(0.5f);
    }
    EXPECT_EQ(Errors(), "");
}

/// Its window comes a second later. A UFO that was sent meanwhile let the level go on behind it.
TEST_F(ParkingBus, NoUfoUndoesAnAccident) {
    Levels().Bus() = {.currentID = 3, .busChallengeID = 3, .isNeedGuide = false, .ufoNum = 1};
    ASSERT_TRUE(PlaysABus());
    Game().HitNPC(*Game().Cars().front(), *Scenes::FindComponent<NPCControl>());
    ASSERT_TRUE(TapWhenReady("Btn_UFO"));
    EXPECT_FALSE(TapIfSeen("Img_showNPC"));
    Game().HitNPCFail();
    ASSERT_TRUE(WaitForWindow("BossChallengeFailUI"));
    Wait(2);
    EXPECT_TRUE(Game().IsPause());
    EXPECT_EQ(Levels().Bus().ufoNum, 1);
    EXPECT_EQ(Errors(), "");
}

/// The first board comes again after the last one.
TEST_F(ParkingBus, NoUfoIsOfferedWhereNobodyWalks) {
    const int boards = int(Tables().dicBusChallengeLevel.Count());
    Levels().Bus() = {.currentID = boards + 1, .busChallengeID = boards + 1, .isNeedGuide = true, .ufoNum = 0};
    ASSERT_TRUE(PlaysABus());
    ASSERT_EQ(People(), 0u);
    EXPECT_FALSE(Find("Btn_UFO") || Find("Btn_addUFO"));
    EXPECT_TRUE(HelpsItOut());
    EXPECT_EQ(Errors(), "");
}

/// With the other switch bosses have people on their boards, too.
TEST_F(ParkingBus, AUfoHelpsAgainstABoss) {
    const auto fight = [&](int boss) {
        Levels().GM_SetBossID(boss);
        Wait(1);
        return WaitForWindow("BossLevelUI") && WaitUntil([&] { return CanPlay(); }) && (Wait(1), true);
    };
    ASSERT_TRUE(fight(1));
    EXPECT_EQ(People(), 0u);
    EXPECT_FALSE(Find("Btn_UFO"));
    ASSERT_TRUE(TapWhenReady("CloseBtn") && WaitToPlay());
    Levels().IsOpenBusLevel = true;
    Levels().Bus() = {.currentID = 3, .busChallengeID = 3, .isNeedGuide = false, .ufoNum = 1};
    ASSERT_TRUE(fight(2));
    EXPECT_EQ(People(), 1u);
    Shot("parking-boss-ufo");
    ASSERT_TRUE(LiftsSomebody());
    EXPECT_TRUE(PlayLevel(120) && WaitForWindow("GameChallengeSuccessUI"));
    EXPECT_EQ(Errors(), "");
}

/// Pictures of the same on other phones, to look at: build/shots/parking-bus-*.
TEST(ParkingBusPictures, OnEveryPhone) {
    using namespace GameFramework;
    for (const bool tall : {false, true}) {
        Player player(tall ? Vec2(1080, 2400) : Vec2(360, 640));
        ASSERT_TRUE(player.OpenGame() && player.Board(12));
        LangModule::I().SetLangType(tall ? ELangType::ZH_CN : ELangType::EN);
        const auto shot = [&](const char* window) {
            EXPECT_TRUE(player.WaitFor(window)) << window;
            player.Wait(1.5f);
            player.Shot(Format("parking-bus-{0}-{1}", tall ? "tall" : "small", window));
            EXPECT_EQ(player.UnderTheNotch(), "") << window;
        };
        player.Levels().isUnlockBusChallenge = true;
        player.Levels().Bus().busChallengeID = tall ? 10 : 2;
        MsgDispatcher::SendMessage(Msg::Selectlevel, {13});
        shot("BusChallengeUI");
        ASSERT_TRUE(player.TapWhenReady("Btn_Play"));
        shot("Img_guideDialog");
        ASSERT_TRUE(player.TapWhenReady("Btn_UFO"));
        shot("Img_ufoDialog");
        ASSERT_TRUE(player.TapWhenReady("Btn_cancelUse"));
        UIModuleHelp::Open("BuyUfoUI", {}, "Proj_Tavik.UI.BusMenu");
        shot("BuyUfoUI");
    }
}

}  // namespace
}  // namespace Proj_Tavik
