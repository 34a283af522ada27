// The stick mode's home in place of the usual one.
#include "engine/base/Texts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/chapters/LevelPuzzleUICtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/screens/HomeMenu_StickModelUI.h"
#include "games/watersort/sticks/screens/NHomeMenuUICtrl.h"
#include "games/watersort/sticks/screens/StickLevelItem.h"
#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

struct StickHome : Player {
    explicit StickHome(Vec2 screen = {720, 1280}) : Player(screen) { ProcessControl::isStickHome = true; }
    ~StickHome() { ProcessControl::isStickHome = false; }
    bool Open() { return TapWhenReady("WaterSort") && IsHome(); }
    bool IsHome() {
        return WaitUntil([&] { return Find("HomeMenu_StickModelUI") && Find("btnArchieve") && PathStands(); }, 60);
    }
    static bool PathStands() { return Levels().CurLevelIndex() > 0 && Way().GetHomeLevelItemCtrlByIndex(Next()); }
    static StickModelLevelUICtrl& Way() { return StickModelLevelUICtrl::Instance(); }
    static int Next() { return Way().CurSelectLevelIndex(); }
    /// Home anew, with all levels below that one done.
    bool ComeHome(int level) {
        GameFramework::UIModule::I().CloseAllNow();
        Levels().SetCurLevelIndex(level);
        Levels().SetCurMaxLevelIndex(level);
        HomeInUse::Open();
        return IsHome();
    }
    bool Win() {
        return StartLevel() && Solve() && TapUntil("btnNext", [&] { return Find("btnArchieve") != nullptr; });
    }
};

TEST(WaterSortStickHome, ItsLevelsAreThoseOfThePath) {
    StickHome app;
    ASSERT_TRUE(app.Open()) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot("stickhome-new"));
    EXPECT_EQ(HomeMenuUICtrl::Instance().homeMenuUI(), nullptr);
    ASSERT_TRUE(app.StartLevel()) << app.Errors();
    EXPECT_TRUE(LevelControl::I().hasSticks);
    EXPECT_EQ(app.TextOf("texPushTip"), "Tap a skewer, then the one its food goes to");
    EXPECT_TRUE(app.Shot("stickhome-level"));
    const int coins = Coins(), skewers = TaskControl::I().ComStickNum();
    std::set<int> food;
    for (const Tube& skewer : Player::Board()) food.insert(skewer.begin(), skewer.end());
    ASSERT_TRUE(app.Solve()) << app.Errors();
    EXPECT_GT(Coins(), coins);
    EXPECT_EQ(TaskControl::I().ComStickNum(), skewers + static_cast<int>(food.size()));
    const std::vector<int>& known = NewSkinUIControl::I().UnlockFoods();
    EXPECT_EQ(std::set<int>(known.begin(), known.end()), food);
    ASSERT_TRUE(app.TapUntil("btnNext", [&] { return app.Find("btnArchieve") != nullptr; }));
    ASSERT_TRUE(app.IsHome()) << app.Errors();
    app.Wait(0.3f);
    EXPECT_TRUE(app.Shot("stickhome-won"));
    EXPECT_TRUE(app.WaitUntil([&] { return app.TextOf("texCoinNum") == std::to_string(Coins()); }, 3));
    EXPECT_EQ(StickHome::Next(), 2);
    EXPECT_EQ(StickHome::Way().curMidLevelIndex(), 2);
    ASSERT_TRUE(app.Win()) << app.Errors();
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 3);
    EXPECT_EQ(app.Errors(), "");

    constexpr double Day = 86400;
    ASSERT_TRUE(app.KillAndRestart(Day) && app.TapWhenReady("WaterSort") && app.WaitFor("EvDayRewardUI", 60));
    app.Wait(1);
    EXPECT_TRUE(app.Shot("stickhome-gift"));
    const auto isTaken = [&] { return app.ReadGifts(), !app.Find("EvDayRewardUI"); };
    ASSERT_TRUE(app.WaitUntil(isTaken) && app.IsHome()) << app.Errors();
    app.Wait(3);
    EXPECT_FALSE(app.Find("EvDayRewardUI")) << "once a day";
    EXPECT_EQ(app.TextOf("texCoinNum"), std::to_string(Coins()));
    EXPECT_EQ(StickHome::Next(), 3);
    EXPECT_EQ(app.Errors(), "");
}

/// Who comes from the usual home keeps his level, however far he is in the stick mode, and what he can't use on the way
/// turns the pages.
TEST(WaterSortStickHome, ItBeginsWhereThePlayerIs) {
    StickHome app;
    ASSERT_TRUE(app.Open()) << app.Errors();
    StickLevelControl::I().SetCurSelectLevelIndex(80);
    ASSERT_TRUE(app.ComeHome(57)) << app.Errors();
    app.Wait(1);
    EXPECT_EQ(StickHome::Next(), 57);
    for (const int highest : {53, 61}) {
        const auto* level = StickHome::Way().GetHomeLevelItemCtrlByIndex(highest);
        EXPECT_TRUE(level && level->gameObject->Active()) << highest << ": both sides are full";
    }
    EXPECT_TRUE(app.Shot("stickhome-57"));
    const auto page = [] { return NHomeMenuUICtrl::Instance().homeMenuUI(); };
    app.Drag({200, 700}, {600, 700});  // back along the way
    app.Wait(1);
    EXPECT_LT(StickHome::Way().curMidLevelIndex(), 57);
    EXPECT_TRUE(page());
    ASSERT_TRUE(app.ComeHome(57));
    app.Wait(1);
    for (int i = 0; i < 3 && !app.Find("RankList_insertUI"); ++i) app.Drag({650, 700}, {100, 700}), app.Wait(0.5f);
    EXPECT_TRUE(app.WaitFor("RankList_insertUI", 3)) << "beyond the last level lies the next page";
    app.Wait(0.5f);
    EXPECT_TRUE(app.Shot("stickhome-ranks"));
    for (const char* tab : {"btnArchieve", "btnSkin", "btnDrombPuzzle", "btnHome"}) {
        ASSERT_TRUE(app.TapWhenReady(tab)) << tab;
        app.Wait(1);
        EXPECT_TRUE(app.Shot(std::string("stickhome-") + tab));
    }
    ASSERT_TRUE(app.TapWhenReady("btnSetting") && app.WaitFor("SettingUI"));
    ASSERT_TRUE(app.TapUntil("SettingUI/btnContinue", [&] { return !app.Find("SettingUI"); }));
    ASSERT_TRUE(app.StartLevel()) << app.Errors();
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 57);
    EXPECT_EQ(StickLevelControl::I().CurSelectLevelIndex(), 80);
    EXPECT_EQ(app.Errors(), "");
}

/// Who plays an old level right after a new one keeps that.
TEST(WaterSortStickHome, AnOldLevelTakesNothingAway) {
    StickHome app;
    ASSERT_TRUE(app.Open() && app.ComeHome(8) && app.Win()) << app.Errors();
    const auto isChosen = [&] {
        app.TapIfSeen("FirstPassLevelUI/imgMask");
        const auto* old = StickHome::Way().GetHomeLevelItemCtrlByIndex(7);
        const auto point = old ? app.PointOf(*old->Img_LevelBG.Object()) : std::nullopt;
        if (point) app.TapAt(*point);
        return StickHome::Next() == 7;
    };
    ASSERT_TRUE(app.WaitUntil(isChosen) && app.StartLevel()) << app.Errors();
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 7);
    EXPECT_EQ(Player::Levels().CurMaxLevelIndex(), 9);
}

/// Level 30 opens pictures: they are announced, and one of their levels leads back to them.
TEST(WaterSortStickHome, PicturesAreAnnouncedAndWon) {
    StickHome app;
    ASSERT_TRUE(app.Open() && app.ComeHome(30) && app.Win()) << app.Errors();
    const auto isAnnounced = [&] { return app.Find("OnlineLevelUI") != nullptr; };
    ASSERT_TRUE(app.TapUntil("FirstPassLevelUI/imgMask", isAnnounced)) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot("stickhome-news"));
    ASSERT_TRUE(app.TapWhenReady("OnlineLevelUI/btnStart") && app.WaitFor("LevelPuzzleUI/btnStart"));
    app.Wait(1);
    EXPECT_TRUE(app.Shot("stickhome-pictures"));
    const auto& marks = app.Find("LevelPuzzleUI/objSelectTab")->Children();
    const auto isOn = [](const auto& mark) { return mark->Find("On")->Active(); };
    EXPECT_EQ(std::count_if(marks.begin(), marks.end(), isOn), 1) << "the picture that is shown";
    PlaxpuzzleLevelControl& pictures = PlaxpuzzleLevelControl::I();
    ProcessControl::isStickHome = false;  // it leads there, whichever home is in use
    ASSERT_TRUE(app.TapUntil("LevelPuzzleUI/btnStart", [&] { return pictures.isInModelState; }));
    ASSERT_TRUE(app.WaitForBoard() && app.Solve()) << app.Errors();
    ASSERT_TRUE(app.TapUntil("GameSettleUI/btnNext", [&] { return app.Find("LevelPuzzleUI/btnStart") != nullptr; }));
    app.Wait(2);
    EXPECT_TRUE(app.Shot("stickhome-piece"));
    EXPECT_EQ(pictures.Unlocked()[0]->comLevelNum, 1);
    EXPECT_EQ(app.Errors(), "");
}

/// What it shows is for eyes: build/shots/stickhome-tall-*.
TEST(WaterSortStickHome, OnATallScreen) {
    StickHome app({1080, 2400});
    ASSERT_TRUE(app.Open() && app.ComeHome(65)) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot("stickhome-tall-levels"));
    EXPECT_EQ(app.UnderTheNotch(), "");
    for (const char* tab : {"btnArchieve", "btnSkin", "btnRank", "btnDrombPuzzle"}) {
        ASSERT_TRUE(app.TapWhenReady(tab)) << tab;
        app.Wait(1);
        EXPECT_TRUE(app.Shot(std::string("stickhome-tall-") + tab));
        EXPECT_EQ(app.UnderTheNotch(), "") << tab;
    }
    ASSERT_TRUE(app.TapWhenReady("btnHome") && app.StartLevel()) << app.Errors();
    EXPECT_TRUE(app.Shot("stickhome-tall-board"));
    EXPECT_EQ(app.Errors(), "");
}

/// The clock runs, warns, and can be bought off; a first try is marked.
TEST(WaterSortStickHome, AgainstTheClock) {
    StickHome app;
    ASSERT_TRUE(app.Open()) << app.Errors();
    ProcessControl::I().curDyProcessConfig.useLevelConfig = static_cast<int>(LevelConfigType::StickModelLevelDConfig);
    NormalLevelControl::I().OnInit();
    const auto row = [](int number) { return NormalLevelControl::I().GetRealLvConfig(number); };
    int level = 20;
    ASSERT_TRUE(app.WaitUntil([&] {
        for (level = 20; level < 100 && row(level)->Difficult != 8;) ++level;
        return row(level)->Difficult == 8;
    })) << "that table has such levels";
    ASSERT_TRUE(app.ComeHome(level));
    app.Wait(1);
    EXPECT_TRUE(app.Shot("stickhome-clock"));
    ASSERT_TRUE(app.StartLevel()) << app.Errors();
    const int limit = row(level)->limitTime;
    EXPECT_GT(limit, 20);
    EXPECT_TRUE(app.WaitUntil([&] { return Player::Levels().curTimeLevelCount == limit - 3; }, 5));
    Player::Levels().StartTimeLevelCount(12);
    EXPECT_TRUE(app.WaitUntil([&] { return app.TextOf("texEndlessTv") == "00:08"; }, 20));
    EXPECT_TRUE(app.Shot("stickhome-clock-late"));
    Player::Levels().SetCurCoinNum(1);
    ASSERT_TRUE(app.TapWhenReady("GameReliveUI/btnReliveNoCoin"));
    app.Wait(0.5f);
    EXPECT_TRUE(app.Shot("stickhome-clock-lost"));
    EXPECT_FALSE(app.Find("NewSkinUI")) << "the shop is a page of home";
    Player::Levels().SetCurCoinNum(5000);
    app.NextVideo("watched");
    ASSERT_TRUE(app.TapWhenReady("GameReliveUI/btnReliveAD"));
    ASSERT_TRUE(app.WaitUntil([&] { return !app.Find("GameReliveUI"); }));
    const int left = Player::Levels().curTimeLevelCount;
    EXPECT_GT(left, 0);
    app.Wait(3);
    EXPECT_LT(Player::Levels().curTimeLevelCount, left);
    const int before = TaskControl::I().ComSpecialLvNum();
    ASSERT_TRUE(app.Solve()) << app.Errors();
    EXPECT_EQ(TaskControl::I().ComSpecialLvNum(), before + 1);
    ASSERT_TRUE(app.TapUntil("btnNext", [&] { return app.Find("btnArchieve") != nullptr; }));
    ASSERT_TRUE(app.IsHome());
    app.Wait(0.4f);
    EXPECT_TRUE(app.Shot("stickhome-flag"));
    app.Wait(2);
    const auto* passed = StickHome::Way().GetHomeLevelItemCtrlByIndex(level);
    ASSERT_TRUE(passed);
    EXPECT_EQ(passed->objOnceComEff->ActiveSelf(), Contains(Player::Levels().oncePassLv(), level));
    EXPECT_EQ(StickHome::Way().curMidLevelIndex(), level + 1);
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
