// The other ways to play that go by the calendar: the challenge of the day, the trophy calendar, endgames.
#include "framework/ui/UIModule.h"
#include "games/watersort/calendar/EndgameLevelContrl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;
using GameFramework::DateTime;

namespace {

TEST(WaterSortCalendar, FitsItsScreens) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", true), std::tuple(Vec2(720, 1280), "720", false),
          std::tuple(Vec2(1080, 2400), "tall", true)}) {
        Regular player(5, size, chinese);
        ASSERT_TRUE(player.isHome) << player.Errors();
        player.Wait(1);
        EveryChallLevelCrtl::I().WaitGetRewardLevels() = {2};
        TrophyLevelCtrl::I().UpdateCurSelectData();
        const auto look = [&](const char* window, const Args& args = {}) {
            ASSERT_TRUE(OpenWindow(window, args)) << window;
            player.Wait(1.5f);
            EXPECT_TRUE(player.Shot(std::string("calendar-") + window + "-" + name));
            GameFramework::UIModule::I().CloseForName(window);
            player.Wait(0.1f);
        };
        for (const char* window : {"EveryChallUnlockPopUI", "EveryChallLevelUI", "EndgameLevelUnlockPopUI", "EndgameSelectUI",
                                   "TrophyChallUnlockPopUI", "TrophyChallUI", "TrophyChaIntroUI", "DairlyChallLevelUI",
                                   "GameSettle_DairlyModeUI", "Endgame_GameSettleUI", "OnlineLevelPuzzleUI"})
            look(window);
        look("TrophyIntroUI", Args::Of(2027, 1));
        look("OnlineLevelUI", Args::Of(false));
        EXPECT_EQ(player.Errors(), "");
    }
}

/// Won on its first day, the chest on the second; killed in between.
TEST(WaterSortCalendar, ALevelADayLeadsToTheChests) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.WaitFor("EveryChallUnlockPopUI"));
    ASSERT_TRUE(player.TapWhenReady("EveryChallUnlockPopUI/btnOK"));
    ASSERT_TRUE(player.TapWhenReady("btnNEveryChallModel"));
    ASSERT_TRUE(player.TapUntil("btnStart", [] { return LevelControl::I().IsInLevel(); })) << player.Errors();
    EXPECT_EQ(LevelControl::I().CurLevelModelType(), LevelModelConst::LevelModelType::EveryChallLevel);
    ASSERT_TRUE(player.WaitForBoard());
    player.Shot("calendar-day-board");
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.Solve()) << player.Errors();
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + Player::Levels().curPassLvCoin());
    player.Wait(1);
    player.Shot("calendar-day-won");
    ASSERT_TRUE(player.TapUntil("btnNext", [&] { return player.Find("EveryChallLevelUI") != nullptr; }));
    player.Wait(1);
    player.Shot("calendar-day-done");
    EXPECT_FALSE(player.Find("EveryChallLevelUI")->FindDeep("btnStart")->Active()) << "one a day";

    ASSERT_TRUE(player.KillAndRestart());
    player.SetClock(DateTime::Of(2027, 1, 21, 12).Ms());
    ASSERT_TRUE(player.OpenGame());
    EXPECT_TRUE(EveryChallLevelCrtl::I().IsAlreadyUnlock());
    EXPECT_EQ(EveryChallLevelCrtl::I().GetCurShowLevelPro(), 1);
    EXPECT_FALSE(EveryChallLevelCrtl::I().CurLevelIsCom()) << "a new day";
    ASSERT_TRUE(player.TapWhenReady("btnNEveryChallModel"));
    ASSERT_TRUE(player.TapUntil("btnStart", [] { return LevelControl::I().IsInLevel(); }));
    ASSERT_TRUE(player.WaitForBoard() && player.Solve()) << player.Errors();
    ASSERT_TRUE(player.TapUntil("btnNext", [&] { return player.Find("EveryChallLevelUI") != nullptr; }));
    player.Wait(1);
    const int before = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.TapWhenReady("EveryChallLevelUI/imgGiftCloseIcon")) << "the first chest is ready";
    EXPECT_EQ(Player::Levels().CurCoinNum(), before + 50);
    player.Wait(1);
    player.Shot("calendar-chest-open");
    player.TapIfSeen("EveryChallLevelUI/imgGiftCloseIcon");
    EXPECT_EQ(Player::Levels().CurCoinNum(), before + 50) << "once";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortCalendar, EachDayOfTheMonthIsALevel) {
    Regular player(36);
    ASSERT_TRUE(player.isHome) << player.Errors();
    bool announced = false;
    ASSERT_TRUE(player.TapEntry("btnNThropyChallModel",
                         [&] { announced = announced || player.Find("TrophyChallUnlockPopUI"); }));
    EXPECT_TRUE(announced);
    ASSERT_TRUE(player.TapWhenReady("TrophyChaIntroUI/btnBack")) << "the rules come first";
    ASSERT_TRUE(player.WaitFor("TrophyChallUI"));
    player.Wait(2);
    player.Shot("calendar-month-guide");
    ASSERT_TRUE(player.TapUntil("TrophyChallUI/btnStart", [] { return LevelControl::I().IsInLevel(); }));
    ASSERT_TRUE(player.WaitForBoard());
    player.Shot("calendar-trophy-board");

    ASSERT_TRUE(player.KillAndRestart());
    player.SetClock(DateTime::Of(2027, 1, 20, 14).Ms());
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.TapEntry("btnNThropyChallModel"));
    ASSERT_TRUE(player.TapUntil("TrophyChallUI/btnStart", [] { return LevelControl::I().IsInLevel(); }));
    ASSERT_TRUE(player.WaitForBoard() && player.Solve()) << player.Errors();
    ASSERT_TRUE(player.TapUntil("btnNext", [&] { return player.Find("TrophyChallUI") != nullptr; }));
    player.Wait(1);
    player.Shot("calendar-month-one");
    EXPECT_TRUE(TrophyLevelCtrl::I().IsComData(2027, 1, 20));
    EXPECT_EQ(TrophyLevelCtrl::I().WonDaysOf(2027, 1), 1);
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortCalendar, AnEndgameIsLeftAndSolved) {
    Regular player(75);
    ASSERT_TRUE(player.isHome) << player.Errors();
    TrophyLevelCtrl::I().SetHaveComGuide();  // it would point at the calendar first
    bool announced = false;
    ASSERT_TRUE(player.TapEntry("btnEndgameLevelModel",
                         [&] { announced = announced || player.Find("EndgameLevelUnlockPopUI"); }));
    EXPECT_TRUE(announced);
    player.Wait(1.5f);
    player.Shot("calendar-endgames");
    const auto isInside = [] { return LevelControl::I().IsInLevel(); };
    ASSERT_TRUE(player.TapUntil("EndgameSelectUI/btnStart", isInside));
    ASSERT_TRUE(player.WaitForBoard());
    player.Shot("calendar-endgame-board");
    ASSERT_TRUE(player.TapUntil("btnExit", [&] { return player.Find("EndgameSelectUI") != nullptr; }));
    EXPECT_FALSE(player.Find("EndgameSelectUI")->FindDeep("btnStart")->Active()) << "the second try asks for a video";
    ASSERT_TRUE(player.TapUntil("btnStartAD", isInside));
    ASSERT_TRUE(player.WaitForBoard());
    const int coins = Player::Levels().CurCoinNum();
    for (const IStep& step : Player::Way()) ASSERT_TRUE(player.Pour(step) && player.WaitUntil(Player::AtRest));
    ASSERT_TRUE(player.WaitFor("Endgame_GameSettleUI"));
    const int pays = Player::Levels().curPassLvCoin();
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + pays);
    ASSERT_TRUE(player.TapUntil("texBtnNext", [&] { return player.Find("EndgameSelectUI") != nullptr; }));
    player.Wait(1.5f);
    player.Shot("calendar-endgame-done");
    EXPECT_TRUE(EndgameLevelContrl::I().IsWon(1));
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + pays) << "once";
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
