// Lipstick levels: offered in the middle of a level, which waits until the player comes back.
#include "framework/core/time/DateTime.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

LipstickLevelControl& LipstickMode() { return LipstickLevelControl::I(); }

/// Has reached the level on which a set is offered.
struct Guest : Player {
    explicit Guest(Vec2 screen = {720, 1280}) : Player(screen) { isOffered = OpenGame() && Offer(); }
    bool Offer() {
        const int level = ConfigMgr::Instance().settingConfig.lipstickLevelUnlockLv;
        Levels().SetCurLevelIndex(level);
        Levels().SetCurMaxLevelIndex(level);
        HomeMenuUICtrl::Instance().curSelectLevelIndex = level;
        return TapUntil("btnStart", [] { return LevelScreen::Shown() != nullptr; }) && WaitFor("btnHelp");
    }
    bool Accept() {
        return TapWhenReady("btnHelp") && WaitUntil([] { return LipstickMode().isInModelState; }) && WaitForBoard();
    }
    /// From its last pour to the lipstick in the bag.
    bool WinLipstick() { return PourAll() && WaitFor("texNextLevel", 30); }
    bool isOffered = false;
};

/// There the way out is on the board, not in the settings: the panel is no higher than its switches need.
TEST(WaterSortLipsticks, SettingsHoldOnlySwitches) {
    Guest player;
    ASSERT_TRUE(player.isOffered && player.Accept()) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("btnSetting"));
    player.Wait(0.6f);
    EXPECT_TRUE(player.Shot("setting-lipstick"));
    EXPECT_FALSE(player.Find("SettingUI/btnExitGame"));
    EXPECT_EQ(player.Find("SettingUI/objBottom")->Size().y, player.Find("SettingUI/objTopSwift")->Size().y + 300);
    ASSERT_TRUE(player.Tap("SettingUI/btnContinue"));
    EXPECT_TRUE(player.WaitForBoard());
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortLipsticks, ASetIsPlayedWhileTheLevelWaits) {
    Guest player;
    ASSERT_TRUE(player.isOffered) << player.Errors();
    player.Wait(0.5f);
    EXPECT_TRUE(player.Shot("lipstick-offer"));
    const Tubes level = Player::Board();
    ASSERT_TRUE(player.Accept()) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("lipstick-board"));
    EXPECT_NE(Player::Board(), level);

    const int coins = Player::Levels().CurCoinNum(), levels = LipstickMode().needLevelNum();
    int earned = 0;
    for (int number = 1; number <= levels; ++number) {
        SCOPED_TRACE(number);
        EXPECT_EQ(LipstickMode().CurLevelIndex(), number);
        ASSERT_TRUE(player.WinLipstick()) << player.Errors();
        earned += LipstickMode().curLevelCoinNum() + (number == levels ? LipstickMode().comCoinNum() : 0);
        EXPECT_EQ(Player::Levels().CurCoinNum(), coins + earned) << "paid at once, and once";
        player.Wait(1);
        EXPECT_TRUE(player.Shot("lipstick-won-" + std::to_string(number)));
        ASSERT_TRUE(player.TapWhenReady("texNextLevel"));
        if (number < levels)
            ASSERT_TRUE(player.WaitUntil([&] { return LipstickMode().CurLevelIndex() == number + 1; }) &&
                        player.WaitForBoard());
    }
    ASSERT_TRUE(player.WaitFor("texNextExit"));
    player.Wait(0.6f);
    EXPECT_TRUE(player.Shot("lipstick-set"));
    ASSERT_TRUE(player.TapWhenReady("texNextExit"));
    ASSERT_TRUE(player.WaitUntil([] { return !LipstickMode().isInModelState; }) && player.WaitForBoard());
    EXPECT_EQ(Player::Board(), level) << "as it was left";
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + earned);
    EXPECT_FALSE(player.Find("btnEnterLipModel")) << "one set a day";
    EXPECT_EQ(player.Errors(), "");
}

/// Whoever declines, or is cut off in the middle, finds the set again, and the board as far as it was.
TEST(WaterSortLipsticks, TheyWaitForWhoeverLeaves) {
    Guest player;
    ASSERT_TRUE(player.isOffered) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("texNo"));
    ASSERT_TRUE(player.WaitForBoard() && player.WaitFor("btnEnterLipModel"));
    EXPECT_TRUE(player.Shot("lipstick-declined"));
    ASSERT_TRUE(player.TapWhenReady("btnEnterLipModel"));
    ASSERT_TRUE(player.WaitUntil([] { return LipstickMode().isInModelState; }) && player.WaitForBoard());

    ASSERT_TRUE(player.Pour(Player::Way().front()) && player.WaitUntil(Player::AtRest));
    const Tubes begun = Player::Board();
    ASSERT_TRUE(player.TapWhenReady("btnExitLipModel"));
    ASSERT_TRUE(player.WaitUntil([] { return !LipstickMode().isInModelState; }) && player.WaitForBoard());
    player.Wait(0.2f);  // records are saved at the end of a frame
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.StartLevel()) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("btnEnterLipModel"));
    ASSERT_TRUE(player.WaitUntil([] { return LipstickMode().isInModelState; }) && player.WaitForBoard());
    EXPECT_EQ(Player::Board(), begun);
    EXPECT_TRUE(player.UseProp(ItemType::Revoca)) << "its pours can be taken back";
    EXPECT_NE(Player::Board(), begun);
    EXPECT_EQ(player.Errors(), "");
}

/// The button between them folds up for half a second, and a restart waits as long: it met the other board, at times
/// half dealt. So did a reshuffle.
TEST(WaterSortLipsticks, ARestartOnTheWaySparesTheOtherBoard) {
    Guest player;
    player.frameSeconds = 1 / 30.f;
    ASSERT_TRUE(player.isOffered && player.TapWhenReady("texNo") && player.WaitForBoard()) << player.Errors();
    const auto arrives = [&](bool lipsticks) {
        const bool isThere = player.WaitUntil([=] { return LipstickMode().isInModelState == lipsticks; });
        return isThere && player.WaitForBoard() && (player.Wait(1), true);
    };
    ASSERT_TRUE(player.Pour(Player::Way().front()) && player.WaitUntil(Player::AtRest));
    const Tubes level = Player::Board();
    ASSERT_TRUE(player.TapWhenReady("btnEnterLipModel") && arrives(true));
    const Tubes lipsticks = Player::Board();
    ASSERT_TRUE(player.Tap("btnRestart"));  // its ad comes now, and not the next time
    player.Wait(2);
    const auto* reshuffle = MainFunUICtrl::Instance().rearrItemControl.Get();
    const int held = reshuffle->curHaveNum();
    for (const float later : {0.02f, 0.25f}) {
        SCOPED_TRACE(later);
        ASSERT_TRUE(player.TapWhenReady("btnExitLipModel"));
        player.Wait(later);
        ASSERT_TRUE(player.Tap("btnRestart") && LipstickMode().isInModelState && arrives(false));
        EXPECT_EQ(Player::Board(), level);

        ASSERT_TRUE(player.TapWhenReady("btnEnterLipModel"));
        player.Wait(later);
        const auto button = player.PointOf(*reshuffle->mainFunPropItem->gameObject->Find("btnDirecUseItem"));
        ASSERT_TRUE(button);
        player.TapAt(*button);
        EXPECT_EQ(reshuffle->curHaveNum(), held - 1);
        ASSERT_TRUE(arrives(true));
        EXPECT_EQ(Player::Board(), lipsticks);
        EXPECT_EQ(reshuffle->curHaveNum(), held) << "it comes back";
    }
    ASSERT_TRUE(player.TapWhenReady("btnExitLipModel") && arrives(false));
    EXPECT_TRUE(player.UseProp(ItemType::Revoca)) << "the pour can be taken back";
    EXPECT_NE(Player::Board(), level);
    EXPECT_EQ(player.Errors(), "");
}

/// The level after it had been given the tubes of the skipped one, and couldn't be sorted.
TEST(WaterSortLipsticks, ASkipOnTheWayComesFirst) {
    Guest player;
    ASSERT_TRUE(player.isOffered && player.TapWhenReady("texNo") && player.WaitForBoard()) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("btnEnterLipModel"));
    Player::Levels().SkipLevel();
    player.Wait(1);
    EXPECT_FALSE(LipstickMode().isInModelState);
    EXPECT_TRUE(player.TakeCoins() && player.StartLevel());
    EXPECT_EQ(player.Errors(), "");
}

/// Else the way back would be missing, and the first lipstick would pay for a whole set.
TEST(WaterSortLipsticks, AnOfferFromBeforeMidnightHasEnded) {
    Guest player;
    ASSERT_TRUE(player.isOffered) << player.Errors();
    const Tubes level = Player::Board();
    player.SetClock(GameFramework::DateTime::Of(2031, 1, 20, 12).Ms());
    player.Wait(2);
    ASSERT_TRUE(player.TapWhenReady("btnHelp"));
    player.Wait(2);
    EXPECT_FALSE(LipstickMode().isInModelState);
    EXPECT_EQ(Player::Board(), level);
    EXPECT_EQ(player.Errors(), "");
}

/// Our table offers one a day.
TEST(WaterSortLipsticks, TheNextSetOfADayIsWhole) {
    Guest player;
    ASSERT_TRUE(player.isOffered && player.Accept()) << player.Errors();
    SettingConfig& settings = ConfigMgr::Instance().settingConfig;
    settings.lipstickLevelShowD = 2;
    for (int number = 1; number <= LipstickMode().needLevelNum(); ++number) LipstickMode().ComOneLevel();
    LipstickMode().ExitModel(true, false);
    ASSERT_TRUE(player.WaitForBoard()) << player.Errors();
    for (int won = 0; won < settings.lipstickLevelShowR; ++won) LipstickMode().AddLevelGap();
    Player::Levels().SetCurLevelIndex(Player::Levels().CurLevelIndex() + 1);
    ASSERT_TRUE(LipstickMode().CheckModelStart());
    EXPECT_EQ(LipstickMode().CurLevelIndex(), 1);
}

/// Elsewhere the level would be gone for whoever accepts.
TEST(WaterSortLipsticks, OnlyLevelsOfThePathOfferThem) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    const int level = ConfigMgr::Instance().settingConfig.lipstickLevelUnlockLv;
    Player::Levels().SetCurLevelIndex(level);
    Player::Levels().SetCurMaxLevelIndex(level);
    EveryChallLevelCrtl::I().EnterModel();
    ASSERT_TRUE(player.WaitForBoard()) << player.Errors();
    player.Wait(1);
    EXPECT_FALSE(player.Find("LipstickStartPopUI"));
    NormalLevelControl::I().EnterModel();
    EXPECT_TRUE(player.WaitFor("LipstickStartPopUI"));
}

TEST(WaterSortLipsticks, StepsOfARevivalWait) {
    Guest player;
    ASSERT_TRUE(player.isOffered && player.TapWhenReady("texNo") && player.WaitForBoard()) << player.Errors();
    LevelControl& level = Player::Levels();
    auto* row = const_cast<LevelConfig*>(level.curLevelConfig);
    row->greatStepNum = level.curStep = 1;
    row->comStepNum = 0;
    level.AddCoin(1000);
    ASSERT_TRUE(player.Pour(Player::Way().front()) && player.TapWhenReady("btnRelive")) << player.Errors();
    player.Wait(1);
    const int steps = level.curStep;
    const auto visit = [&] {
        return player.TapWhenReady("btnEnterLipModel") &&
               player.WaitUntil([] { return LipstickMode().isInModelState; }) && player.WaitForBoard();
    };
    const auto isBack = [&] {
        return player.WaitUntil([] { return !LipstickMode().isInModelState; }) && player.WaitForBoard();
    };
    ASSERT_TRUE(visit()) << player.Errors();
    level.curStep = 1;
    ASSERT_TRUE(player.Pour(Player::Way().front()) && player.TapWhenReady("GameReliveUI/btnExit"));
    ASSERT_TRUE(player.TapWhenReady("GameFailUI/btnExit") && isBack()) << player.Errors();
    EXPECT_EQ(level.curStep, steps);
    ASSERT_TRUE(visit()) << player.Errors();
    EXPECT_EQ(level.curStep, level.curLvStep()) << "a lost one begins anew";
    ASSERT_TRUE(player.TapWhenReady("btnExitLipModel") && isBack()) << player.Errors();
    player.Wait(2);
    EXPECT_EQ(level.curStep, steps);
    EXPECT_FALSE(player.Find("GameReliveUI"));
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
