// The other ways to play that go by the calendar: the challenge of the day, the trophy calendar, endgames.
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/DataManagerPool.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/endgames/EndgameLevelContrl.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/host/HostPhone.h"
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
        for (const char* window :
             {"EveryChallUnlockPopUI", "EveryChallLevelUI", "EndgameLevelUnlockPopUI", "EndgameSelectUI",
              "TrophyChallUnlockPopUI", "TrophyChallUI", "TrophyChaIntroUI", "DairlyChallLevelUI",
              "GameSettle_DairlyModeUI", "Endgame_GameSettleUI", "OnlineLevelPuzzleUI"})
            look(window);
        look("TrophyIntroUI", Args::Of(2027, 1));
        look("GetTaskRewardUI", Args::Of(ItemType::Coin, 50));
        look("GetTaskRewardUI", Args::Of(ItemType::TipItem, 2));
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
    ASSERT_TRUE(player.TapUntil("GetTaskRewardUI/GetButton", [&] { return !player.Find("GetTaskRewardUI"); }));
    player.TapIfSeen("EveryChallLevelUI/imgGiftCloseIcon");
    EXPECT_EQ(Player::Levels().CurCoinNum(), before + 50) << "once";
    EXPECT_EQ(player.Errors(), "");
}

/// It had cost the level of the new day.
TEST(WaterSortCalendar, ALevelBegunBeforeMidnightIsThatOfItsDay) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    EveryChallLevelCrtl& days = EveryChallLevelCrtl::I();
    for (int day = 1; day <= days.maxShowPro(); ++day) {
        SCOPED_TRACE(day);
        SetTime(player, DateTime::Of(2027, 2, day, 23, 59));
        player.Wait(1.2f);
        ASSERT_FALSE(days.CurLevelIsCom());
        ASSERT_NE(days.GetModelLevelConfig(), nullptr);
        SetTime(player, DateTime::Of(2027, 2, day + 1, 0, 1));
        days.ComOneLevel();
        player.Wait(1.2f);
        EXPECT_EQ(days.GetCurShowLevelPro(), day);
        EXPECT_EQ(days.CurLevelIsCom(), day == days.maxShowPro()) << "the last chest can still be opened";
    }
    EXPECT_EQ(days.WaitGetRewardLevels(), days.rewardStage);
    EXPECT_EQ(player.Errors(), "");
}

/// An ad lay in front of its result, and the app was ended there.
TEST(WaterSortCalendar, AWonDayIsPaidOnTheNextOne) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    EveryChallLevelCrtl::I().EnterModel();
    ASSERT_TRUE(player.WaitForBoard() && player.PourAll()) << player.Errors();
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.KillAndRestart());
    SetTime(player, DateTime::Of(2027, 1, 22, 12));
    ASSERT_TRUE(player.OpenGame() && player.BackHome()) << player.Errors();
    ASSERT_TRUE(player.EnterLevel(13) && player.PourAll()) << player.Errors();
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.BackHome()) << "another win waits, too";
    EveryChallLevelCrtl::I().EnterModel();
    ASSERT_TRUE(player.WaitFor("GameSettle_DairlyModeUI/btnNext")) << player.Errors();
    EXPECT_GT(Player::Levels().CurCoinNum(), coins);
    EXPECT_EQ(EveryChallLevelCrtl::I().GetCurShowLevelPro(), 1);
    player.Wait(1.2f);
    EXPECT_FALSE(EveryChallLevelCrtl::I().CurLevelIsCom()) << "the new day has its own";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortCalendar, EachDayOfTheMonthIsALevel) {
    Regular player(43);
    ASSERT_TRUE(player.isHome) << player.Errors();
    bool announced = false, explained = false;
    ASSERT_TRUE(player.ReadUntil([&] {
        announced = announced || player.Find("TrophyChallUnlockPopUI");
        explained = explained || player.Find("TrophyChaIntroUI");
        return player.Find("TrophyChallUI") != nullptr;
    }));
    EXPECT_TRUE(announced && explained);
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

TEST(WaterSortCalendar, ALostDayIsTriedAgain) {
    Regular player(43);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    TrophyLevelCtrl::I().EnterModel();
    ASSERT_TRUE(player.WaitForBoard());
    const LevelConfig* level = LevelControl::I().curLevelConfig;
    LevelControl::I().curStep = 1;
    ASSERT_TRUE(player.Pour(Player::Way().front()));
    ASSERT_TRUE(player.TapWhenReady("GameReliveUI/btnExit") && player.TapWhenReady("GameFailUI/btnRestart"));
    player.Wait(1);
    ASSERT_TRUE(LevelControl::I().IsInLevel() && player.WaitForBoard()) << player.Errors();
    EXPECT_EQ(LevelControl::I().curLevelConfig, level);
    EXPECT_EQ(LevelControl::I().curStep, LevelControl::I().curLvStep());
}

/// Switched off as the app ships, where the calendar is a window.
TEST(WaterSortCalendar, AsAPageItShowsTheMonthThatIsPlayed) {
    Regular player(5);
    ASSERT_TRUE(player.isHome) << player.Errors();
    TrophyLevelCtrl& calendar = TrophyLevelCtrl::I();
    ProcessControl::I().curProcessData.isOpenTrophyChall = true;  // beside the window's own switch, which ships on
    calendar.minDateTime = DataInfo(2026, 11, 1);
    ASSERT_TRUE(player.GoTo(43));
    bool pointedAtTab = false;
    const auto isGuided = [&] {
        pointedAtTab = pointedAtTab || (player.Find("ForceGuideUI") && !player.Find("TrophyChaIntroUI"));
        return calendar.HaveComGuide();
    };
    ASSERT_TRUE(player.ReadUntil(isGuided)) << player.Errors();
    EXPECT_TRUE(pointedAtTab);
    player.Wait(3);
    player.Shot("calendar-page");
    const auto shows = [&](const char* month) { return player.TextOf("texData").find(month) != std::string::npos; };
    EXPECT_TRUE(shows("January")) << player.TextOf("texData");
    ASSERT_TRUE(player.TapUntil("TrophyChall_insertUI/btnPre", [&] { return shows("December"); }));
    ASSERT_TRUE(player.TapUntil("btnHome", [&] { return player.Find("HomeMenuUI/btnStart") != nullptr; }));
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("btnTroChall"));
    EXPECT_TRUE(player.WaitUntil([&] { return shows("January"); }, 2)) << "whoever comes back finds today";
    ASSERT_TRUE(player.TapUntil("TrophyChall_insertUI/btnTrophy", [&] { return player.Find("RewardYearItem"); }));
    ASSERT_TRUE(player.TapWhenReady("RewardView"));
    EXPECT_TRUE(player.WaitUntil([&] { return player.TextOf("texStart") == "Play day 1"; }, 2)) << "to win that cup";
    ASSERT_TRUE(player.TapWhenReady("TrophyChall_insertUI/btnStart"));
    ASSERT_TRUE(player.WaitForBoard() && player.PourAll()) << player.Errors();
    ASSERT_TRUE(player.TapUntil("btnNext", [&] { return player.TextOf("texPro") == "1 / 31"; }));
    EXPECT_EQ(player.TextOf("texStart"), "Play day 2");
    EXPECT_EQ(player.Errors(), "");
}

/// Days of the calendar and daily challenges share their numbers.
TEST(WaterSortCalendar, AWonDayIsPaidAfterAKillAndNoOtherLevelInItsPlace) {
    Regular player(43);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    TrophyLevelCtrl::I().EnterModel();
    ASSERT_TRUE(player.WaitForBoard() && player.PourAll()) << player.Errors();
    const int number = TrophyLevelCtrl::I().GetLevelReportIndex();
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.BackHome()) << player.Errors();

    auto& challenge = GameFramework::DataManagerPool::GetModel<EveryChallManager>()->data;
    challenge.curLevelIndex += number - EveryChallLevelCrtl::I().GetLevelReportIndex();
    EveryChallLevelCrtl::I().EnterModel();
    player.Wait(6);
    EXPECT_EQ(LevelControl::I().CurModelLevelIndex(), number);
    EXPECT_FALSE(player.Find("btnNext")) << "that one hasn't been played";

    EveryChallLevelCrtl::I().ExitModel(true, false);
    ASSERT_TRUE(player.BackHome()) << player.Errors();
    TrophyLevelCtrl::I().EnterModel();
    ASSERT_TRUE(player.WaitFor("GameSettleUI/btnNext")) << player.Errors();
    EXPECT_TRUE(TrophyLevelCtrl::I().IsComData(2027, 1, 20));
    EXPECT_EQ(player.Errors(), "");
}

/// From the windows of calendar and events to what was won there.
TEST(WaterSortCalendar, CollectedThingsAreATapAway) {
    Regular player(43);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    for (const char* window : {"TrophyChallUI", "OnlineLevelPuzzleUI"}) {
        SCOPED_TRACE(window);
        HomeMenuUICtrl::Instance().OpenFromHome(window);
        ASSERT_TRUE(player.TapUntil(std::string(window) + "/btnTrophy",
                                    [&] { return player.Find("RewardYearItem") || player.Find("objNoReward"); }));
        player.Wait(1);
        player.Shot(std::string("calendar-collected-") + window);
        EXPECT_FALSE(player.Find(window));
        ASSERT_TRUE(player.TapUntil("btnHome", [&] { return player.TapIfSeen("HomeMenuUI/btnStart"); }))
            << "nothing covers it";
        ASSERT_TRUE(player.WaitForBoard());
        NormalLevelControl::I().ExitModel(true, false);
        ASSERT_TRUE(player.BackHome());
    }
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortCalendar, AnOpenCalendarTurnsToTheNewDayAndToPastMonths) {
    Regular player(43);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    player.SetClock(DateTime::Of(2027, 1, 20, 23, 59, 57).Ms());
    HomeMenuUICtrl::Instance().OpenFromHome("TrophyChallUI");
    const auto shows = [&](const char* day) { return player.TextOf("texStart").ends_with(day); };
    EXPECT_TRUE(player.WaitUntil([&] { return shows("20"); }, 2)) << player.TextOf("texStart");
    EXPECT_TRUE(player.WaitUntil([&] { return shows("21"); }, 4)) << player.TextOf("texStart");

    player.SetClock(DateTime::Of(2027, 2, 3, 12).Ms());
    EXPECT_TRUE(player.WaitUntil([&] { return shows(" 3"); }, 4)) << player.TextOf("texStart");
    for (const bool videos : {true, false}) {
        ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [=](const auto&) { return Value(videos); });
        GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
        ASSERT_TRUE(player.TapWhenReady("btnPre"));
        EXPECT_EQ(player.Find("TrophyChallUI")->FindDeep("btnStart")->Active(), !videos)
            << "days of other months ask for a video where there are any";
        if (videos) ASSERT_TRUE(player.TapWhenReady("btnNext"));
    }
    ASSERT_TRUE(player.TapWhenReady("TrophyChallUI/btnStart") && player.WaitForBoard()) << player.Errors();
    EXPECT_EQ(TrophyLevelCtrl::I().curSelectData.month, 1);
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
    for (const IStep& step : Player::WayToDeadEnd(12)) {
        ASSERT_FALSE(player.Find("GameEndPopUI")) << "a pour is left";
        ASSERT_TRUE(player.Pour(step));
        player.Wait(2);
    }
    ASSERT_TRUE(player.WaitFor("GameEndPopUI"));
    EXPECT_EQ(player.TextOf("GameEndPopUI/texTip"), "No way on from here. Start over") << "nothing helps here";
    ASSERT_TRUE(player.TapUntil("GameEndPopUI/btnBack", [&] { return !player.Find("GameEndPopUI"); }));
    ASSERT_TRUE(player.TapUntil("btnExit", [&] { return player.Find("EndgameSelectUI") != nullptr; }));
    for (const bool videos : {false, true}) {
        ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [=](const auto&) { return Value(videos); });
        GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
        ASSERT_TRUE(player.TapWhenReady("EndgameLevelItem"));
        EXPECT_EQ(player.Find("EndgameSelectUI")->FindDeep("btnStart")->Active(), !videos)
            << "the second try asks for a video where there are any";
    }
    ASSERT_TRUE(player.TapUntil("btnStartAD", isInside));
    ASSERT_TRUE(player.WaitForBoard());
    const int coins = Player::Levels().CurCoinNum();
    for (const IStep& step : Player::Way()) ASSERT_TRUE(player.Pour(step) && player.WaitUntil(Player::AtRest));
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << "in the ad before the result";
    ASSERT_TRUE(player.TapEntry("btnEndgameLevelModel"));
    ASSERT_TRUE(player.TapUntil("EndgameSelectUI/btnStart", isInside)) << "which asks for no video";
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

/// Days that are won, left out and claimed late.
TEST(WaterSortCalendar, ChestsFollowTheDaysThatAreWon) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    EveryChallLevelCrtl& days = EveryChallLevelCrtl::I();
    days.Unlock();
    struct Day {
        int day;
        bool wins;
        int shown;  // days won in this round
        std::vector<int> chests;
    };
    for (const Day& c : {Day{20, true, 1, {}}, Day{21, true, 2, {2}}, Day{22, false, 2, {2}}, Day{25, true, 3, {2}},
                         Day{26, true, 4, {2, 4}}, Day{27, true, 5, {2, 4}}, Day{28, true, 6, {2, 4}},
                         Day{29, true, 7, {2, 4, 7}}, Day{30, true, 1, {}}, Day{12, true, 2, {2}}}) {
        SCOPED_TRACE(c.day);
        player.SetClock(DateTime::Of(2027, 1, c.day, 12).Ms());
        player.Wait(1.2f);
        EXPECT_FALSE(days.CurLevelIsCom()) << "a new level";
        EXPECT_NE(days.GetModelLevelConfig(), nullptr);
        if (c.wins) days.ComOneLevel();
        EXPECT_EQ(days.GetCurShowLevelPro(), c.shown);
        EXPECT_EQ(days.WaitGetRewardLevels(), c.chests);
    }
    EXPECT_FALSE(days.IsOneBound()) << "from now on the chests hold less";
    EXPECT_EQ(player.Errors(), "");
}

/// Switched off as the app ships.
TEST(WaterSortCalendar, TheSeriesWaitsRunsAndBeginsAgain) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    ProcessControl::I().curProcessData.isOpenDairlyModel = true;
    DairlyLevelControl& series = DairlyLevelControl::I();
    series.OnInit();
    LevelEvents::TellAll(&LevelEvents::OnNewLevel);
    HomeMenuUICtrl::Instance().ShowPopUI();
    ASSERT_TRUE(player.WaitFor("DairlyModelUnlockPopUI"));
    player.Wait(1);
    player.Shot("calendar-series-new");
    ASSERT_TRUE(player.TapWhenReady("DairlyModelUnlockPopUI/btnOK"));
    ASSERT_TRUE(player.WaitUntil([&] { return series.curDairlyState() == DairlyState::Run; }, 10)) << "announced, open";
    const std::vector<int>& chests = EveryChallLevelCrtl::I().rewardStage;
    for (int level = 1; level <= chests.back(); ++level) {
        ASSERT_TRUE(player.WaitFor("DairlyChallLevelUI")) << "it opens at home";
        player.Wait(1);
        if (level == 4) player.Shot("calendar-series-runs");
        ASSERT_TRUE(player.TapUntil("DairlyChallLevelUI/btnStart", [] { return LevelControl::I().IsInLevel(); }));
        EXPECT_EQ(series.CurLevelIndex(), level);
        ASSERT_TRUE(player.WaitForBoard() && player.Solve()) << player.Errors();
        player.Wait(1);
        if (level < 4) player.Shot("calendar-series-" + std::to_string(level));
        EXPECT_EQ(EveryChallLevelCrtl::I().GetCurShowLevelPro(), 1) << "the chests count days";
        ASSERT_TRUE(player.TapUntil("btnNext", [&] { return player.Find("HomeMenuUI") != nullptr; }));
    }
    ASSERT_TRUE(player.WaitFor("DairlyChallLevelUI")) << player.Errors();
    player.Wait(1);
    player.Shot("calendar-series-over");
    EXPECT_TRUE(series.LevelIsCom());
    EXPECT_EQ(series.curDairlyState(), DairlyState::WaitPre);
    ASSERT_TRUE(player.TapWhenReady("DairlyChallLevelUI/btnOK"));
    ASSERT_TRUE(player.WaitUntil([&] { return series.curDairlyState() == DairlyState::Pre; }, 5));
    EXPECT_EQ(series.CurLevelIndex(), 1);
    EXPECT_GT(series.CurTimeDown(), 28000) << "the next one comes in eight hours";
    EXPECT_EQ(player.Errors(), "");
}

template <class Mode, class Record>
void PlayWithDamagedRecord(Regular& player, const std::string& json, const char* window) {
    SCOPED_TRACE(json);
    Record& record = *GameFramework::DataManagerPool::GetModel<Record>();
    const int coins = Player::Levels().CurCoinNum();
    record.UpdateDataCallBack(json);
    Mode& mode = Mode::I();
    mode.OnInit();
    player.Wait(1.5f);
    record.OnSave();
    ASSERT_TRUE(OpenWindow(window));
    player.Wait(1);
    EXPECT_NE(mode.GetModelLevelConfig(), nullptr);
    GameFramework::UIModule::I().CloseForName(window);
    player.Wait(0.2f);
    mode.EnterModel();
    ASSERT_TRUE(player.WaitForBoard()) << player.Errors();
    mode.ExitModel(true, false);
    ASSERT_TRUE(player.BackHome());
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins);
}

/// The mode starts afresh or waits; nothing else is touched.
TEST(WaterSortCalendar, DamagedRecords) {
    Regular player(80);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    for (
        const char* json :
        {R"({"isAreadyUnlock":true,"curLevelDate":[0,0,0],"curLevelIndex":-5,"curComLevelIndex":-5,"curRealLevelIndex":99999})",
         R"({"isAreadyUnlock":true,"curLevelDate":[2199,14,77],"curLevelIndex":2147483647,"curComLevelIndex":2147483647,"waitGetRewardLevels":[-1,2,2,99]})",
         R"({"isAreadyUnlock":tr)"})
        PlayWithDamagedRecord<EveryChallLevelCrtl, EveryChallManager>(player, json, "EveryChallLevelUI");
    for (
        const char* json :
        {R"({"isAreadyUnlock":true,"alreadyUnlockDataInfos":["","x_y","2027/1/20_99999_-4"],"alreadyComDataInfos":["","0/0/0","2027/1/5","2027/1/5","9999/99/99"],"lastSpecialLevelT":-7,"curCirMixParam_Noraml":-3})",
         R"([1,2])"})
        PlayWithDamagedRecord<TrophyLevelCtrl, TrophyLevelManager>(player, json, "TrophyChallUI");
    for (
        const char* json :
        {R"({"isAreadyUnlock":true,"curSelectLevelIndex":-3,"alreadyComLevelIndexs":[0,-1,77777],"alreadyUnlockLevelIndexs":[0,5,5]})",
         R"({"curSelectLevelIndex":2147483647})"})
        PlayWithDamagedRecord<EndgameLevelContrl, EndgameLevelManager>(player, json, "EndgameSelectUI");
    for (
        const char* json :
        {R"({"isAlreadyUnlock":true,"curLevelIndex":9999,"curDairlyState":2,"curTimeDown":-4,"curlevelIndexs":["1/1","a","/"],"curActivityNameKey":"OnlineActivity_N_01"})",
         R"({"isAlreadyUnlock":true,"curDairlyState":77,"getPlaxpuzzleRecord":["","a-b-c-d","x"],"cirParamRecord":["","-","6-"]})"})
        PlayWithDamagedRecord<OnlineALevelCtrl, OnlineALevelManager>(player, json, "OnlineLevelPuzzleUI");
    EXPECT_TRUE(player.StartLevel());
    for (const std::string& error : Split(player.Errors(), '\n'))
        EXPECT_TRUE(error.empty() || error.find("record") != std::string::npos) << error;
}

/// Boards of the other modes cost no more than a normal one, and leave nothing behind.
TEST(WaterSortCalendar, EachModeIsAsLightAsANormalLevel) {
    Regular player(28);
    ASSERT_TRUE(player.isHome) << player.Errors();
    EveryChallLevelCrtl::I().Unlock();
    EndgameLevelContrl::I().Unlock();
    ASSERT_TRUE(player.BackHome());
    LevelMode* const modes[] = {&NormalLevelControl::I(), &EveryChallLevelCrtl::I(), &TrophyLevelCtrl::I(),
                                &EndgameLevelContrl::I(), &OnlineALevelCtrl::I()};
    int normal = 0;
    size_t objects = 0, listeners = 0;
    for (int round = 0; round < 6; ++round) {
        for (LevelMode* mode : modes) {
            SCOPED_TRACE(mode->LevelModelName);
            if (mode == modes[0]) {
                ASSERT_TRUE(player.StartLevel());
            } else {
                mode->EnterModel();
                ASSERT_TRUE(player.WaitForBoard()) << player.Errors();
            }
            const auto rests = [&] {
                const int64_t shown = Renderer::FramesShown();
                player.Wait(2);
                return Renderer::FramesShown() == shown;
            };
            EXPECT_TRUE(player.WaitUntil(rests, 15)) << "no frame is drawn while nothing moves";
            if (round == 0) player.Shot("calendar-mode-" + mode->LevelModelName);
            Renderer::DrawDue();
            const int batches = Renderer::LastFrame().batches;
            if (mode == modes[0]) normal = batches;
            if (!mode->IsMaskLevel()) EXPECT_LE(batches, normal + 8) << "covered layers cost more, in every mode";
            mode->ExitModel(true, false);
            ASSERT_TRUE(player.BackHome());
        }
        player.Wait(15);  // what the pool holds too long goes
        if (round == 1) objects = Objects(), listeners = GameFramework::MsgDispatcher::ListenerCount();
    }
    EXPECT_EQ(GameFramework::MsgDispatcher::ListenerCount(), listeners);
    EXPECT_EQ(Objects(), objects);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
