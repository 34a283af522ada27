// The stick mode: food on skewers, with a list of levels of its own.
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/chapters/LevelPuzzleUICtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/sticks/PickItem.h"
#include "games/watersort/sticks/screens/NHomeMenuUICtrl.h"
#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

StickLevelControl& StickMode() { return StickLevelControl::I(); }

struct Griller : Player {
    explicit Griller(Vec2 screen = {720, 1280}) : Player(screen) {
        if (!OpenGame()) return;
        const int level = ConfigMgr::Instance().settingConfig.stickLevelUnlockLv + 1;
        Levels().SetCurLevelIndex(level);
        Levels().SetCurMaxLevelIndex(level);
    }
    /// From the news on the home screen to the list of levels.
    /// Also where the guide lies over the entry.
    bool OpenList() {
        return WaitUntil([&] {
            TapIfSeen("ForceGuideUI/Finger") || TapIfSeen("btnStickLevelModel");
            return Find("StickModelLevelUI") != nullptr;
        });
    }
    /// Also where the guide lies over the button.
    bool Start() {
        return WaitUntil(
                   [&] {
                       TapIfSeen("Finger") || TapIfSeen("btnStart");
                       return StickMode().isInModelState;
                   },
                   10) &&
               WaitForBoard();
    }
};

TEST(WaterSortSticks, FromTheNewsToTheNextLevel) {
    Griller player;
    StickMode().OnHome();
    HomeMenuUICtrl::Instance().ShowPopUI();
    ASSERT_TRUE(player.WaitFor("StickModelUnlockPopUI")) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-news"));
    ASSERT_TRUE(player.TapWhenReady("btnOK"));
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-entry"));
    ASSERT_TRUE(player.OpenList()) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-list-guide"));
    ASSERT_TRUE(player.Start()) << player.Errors();
    player.Wait(0.5f);
    EXPECT_TRUE(player.Shot("sticks-board"));
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.Solve([&](int pour) {
        if (pour < 4) player.Shot("sticks-pour-" + std::to_string(pour));
    })) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-won"));
    EXPECT_GT(Player::Levels().CurCoinNum(), coins);
    EXPECT_EQ(StickMode().CurSelectLevelIndex(), 2);
    EXPECT_EQ(player.Errors(), "");
}

/// The way in for whoever knows the mode already.
struct StickRegular : Griller {
    explicit StickRegular(Vec2 screen = {720, 1280}) : Griller(screen) {
        StickMode().SetIsAreadyUnlock(true);
        StickMode().SetIsComGuide(true);
        HomeMenuUICtrl::Instance().RefreshEntries();
    }
    bool Enter() { return OpenList() && Start(); }
};

TEST(WaterSortSticks, PropsAndRestart) {
    StickRegular player;
    StickMode().SetCurSelectLevelIndex(12);
    ASSERT_TRUE(player.Enter()) << player.Errors();
    const Tubes start = Player::Board();
    const auto layers = Player::LayersByColour();
    const auto seen = [] {
        Tubes board;
        Player::Cups().itemControl.GetCurCupDatas(board);
        return board;
    };

    EXPECT_TRUE(Player::Cups().itemControl.GetNextStep()) << "found among skewers as among tubes";
    const IStep first = Player::Way().front();
    ASSERT_TRUE(player.TapTube(first.from));
    player.Wait(0.3f);
    EXPECT_TRUE(player.Shot("sticks-lifted"));
    ASSERT_TRUE(player.TapTube(first.from) && player.WaitUntil(Player::AtRest)) << "down again";
    EXPECT_EQ(seen(), start);

    ASSERT_TRUE(player.Pour(first) && player.WaitUntil(Player::AtRest));
    EXPECT_NE(seen(), start);
    ASSERT_TRUE(player.UseProp(ItemType::Revoca)) << player.Errors();
    EXPECT_EQ(seen(), start);
    EXPECT_EQ(Player::Board(), start);

    ASSERT_TRUE(player.UseProp(ItemType::TipItem)) << player.Errors();
    EXPECT_NE(seen(), start) << "a hint plays by itself";
    EXPECT_EQ(seen(), Player::Board());
    ASSERT_TRUE(player.UseProp(ItemType::AddCup)) << player.Errors();
    EXPECT_EQ(Player::Board().size(), start.size() + 1);
    player.Wait(0.5f);
    EXPECT_TRUE(player.Shot("sticks-one-more"));
    ASSERT_TRUE(player.UseProp(ItemType::RearrItem)) << player.Errors();
    player.Wait(1);
    EXPECT_EQ(seen(), Player::Board());
    EXPECT_EQ(Player::LayersByColour(), layers);
    EXPECT_TRUE(player.Shot("sticks-dealt"));

    ASSERT_TRUE(player.TapTube(Player::Way().front().from));  // a restart finds food in the air
    ASSERT_TRUE(player.TapWhenReady("btnRestart"));
    ASSERT_TRUE(player.WaitUntil([&] { return Player::AtRest() && !MainFunUICtrl::Instance().isStartRestart; }));
    player.Wait(0.5f);
    Tubes again = start;
    again.emplace_back();
    EXPECT_EQ(Player::Board(), again);
    EXPECT_EQ(seen(), again);
    ASSERT_TRUE(player.Solve()) << player.Errors();
    EXPECT_EQ(player.Errors(), "");
}

/// The notice pauses the game: food in the air would hang there.
TEST(WaterSortSticks, ADeadEndIsToldWhenTheFoodHasLanded) {
    StickRegular player;
    StickMode().SetCurSelectLevelIndex(5);
    ASSERT_TRUE(player.Enter()) << player.Errors();
    const auto way = Player::WayToDeadEnd(12);
    ASSERT_FALSE(way.empty());
    for (const IStep& step : way) {
        ASSERT_FALSE(player.Find("GameEndPopUI"));
        ASSERT_TRUE(player.Pour(step) && player.WaitUntil(Player::AtRest, 5)) << step.from << " to " << step.to;
    }
    ASSERT_TRUE(player.WaitFor("GameEndPopUI"));
    EXPECT_EQ(player.TextOf("GameEndPopUI/texTip"), "Undo, add a skewer, or start over.");
    ASSERT_TRUE(player.TapUntil("GameEndPopUI/btnBack", [&] { return !player.Find("GameEndPopUI"); }));
    EXPECT_TRUE(player.Shot("sticks-stuck"));
    const auto advice = player.Find("texStateTip")->Corners(), prop = player.Find("btnDirecUseItem")->Corners();
    EXPECT_GT(advice[0].y, prop[1].y) << "it would cover what it names";
    EXPECT_EQ(player.Errors(), "");
}

/// Taps as fast as fingers go: two skewers into one, and on what still flies.
TEST(WaterSortSticks, HastyTaps) {
    StickRegular player;
    StickMode().SetCurSelectLevelIndex(30);
    ASSERT_TRUE(player.Enter()) << player.Errors();
    const auto layers = Player::LayersByColour();
    std::minstd_rand dice(7);
    for (int tap = 0; tap < 400 && Player::Levels().levelLoadCom; ++tap) {
        const auto skewers = static_cast<unsigned>(Player::Board().size());
        if (const auto* object = Player::ObjectOf(static_cast<int>(dice() % skewers)))
            if (const auto point = player.PointOf(*object)) player.TapAt(*point);
        if (dice() % 3 == 0) player.Wait(0.02f * static_cast<float>(dice() % 12));
        if (LevelControl::I().levelCom || !LevelScreen::Shown()) break;
        ASSERT_EQ(Player::LayersByColour(), layers);
    }
    player.TapIfSeen("btnExit");
    ASSERT_TRUE(player.WaitUntil(
        [] { return Player::AtRest() || CupStickControl::Instance().itemControl.CurSelectStickItem; }, 5))
        << "none hangs";
    if (const auto& lifted = CupStickControl::Instance().itemControl.CurSelectStickItem)
        ASSERT_TRUE(player.TapTube(lifted->cupItemData.index) && player.WaitUntil(Player::AtRest, 5));
    Tubes seen;
    Player::Cups().itemControl.GetCurCupDatas(seen);
    EXPECT_EQ(seen, Player::Board());
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortSticks, FoodThatStillSinksTakesMore) {
    StickRegular player;
    StickMode().SetCurSelectLevelIndex(5);
    auto* row = const_cast<LevelConfig*>(StickMode().GetRealLvConfig(5));
    ASSERT_TRUE(row);
    row->cups = {4};
    row->waters = {"1", "2/2/1/1", "2/2/1", "#"};
    ASSERT_TRUE(player.Enter()) << player.Errors();
    ASSERT_TRUE(player.TapTube(0));
    player.Wait(0.4f);
    for (const int tap : {0, 1, 0}) player.TapTube(tap);  // down, and at once the next one onto it
    ASSERT_TRUE(player.WaitUntil(Player::AtRest, 5));
    EXPECT_EQ(Player::Board()[0].size(), 3u);
    EXPECT_EQ(Player::Board()[1].size(), 2u);
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortSticks, LeavingKillingAndComingBack) {
    StickRegular player;
    ASSERT_TRUE(player.Enter() && player.Solve()) << player.Errors();
    ASSERT_TRUE(player.TapUntil("btnNext", [&] { return player.Find("StickModelLevelUI"); })) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-list"));
    EXPECT_EQ(StickMode().CurSelectLevelIndex(), 2);
    ASSERT_TRUE(player.Start()) << player.Errors();
    player.Wait(0.3f);
    ASSERT_TRUE(player.TapWhenReady("btnSetting") && player.TapWhenReady("btnExitGame")) << player.Errors();
    ASSERT_TRUE(player.WaitFor("StickModelLevelUI")) << "home is the list";
    ASSERT_TRUE(player.TapWhenReady("btnBack") && player.WaitFor("HomeMenuUI"));
    player.Wait(0.5f);
    EXPECT_EQ(player.Errors(), "");

    // other modes have news for such a player
    ASSERT_TRUE(player.KillAndRestart() && player.TapWhenReady("WaterSort")) << player.Errors();
    ASSERT_TRUE(player.WaitUntil(
        [&] {
            player.TapIfSeen("btnOK") || player.TapIfSeen("Finger") || player.TapIfSeen("btnExit");
            player.ReadEvents();
            return player.TapIfSeen("btnStickLevelModel");
        },
        60))
        << player.Shot("sticks-killed");
    ASSERT_TRUE(player.WaitFor("StickModelLevelUI"));
    EXPECT_EQ(StickMode().CurSelectLevelIndex(), 2);
    ASSERT_TRUE(player.Start()) << player.Errors();
}

/// Food to and fro until no step is left: revived, begun anew, given up.
TEST(WaterSortSticks, ALostLevelIsRevivedOrBegunAnew) {
    StickRegular player;
    StickMode().SetCurSelectLevelIndex(9);
    ASSERT_TRUE(player.Enter()) << player.Errors();
    Player::Levels().AddCoin(1000);
    const Tubes start = Player::Board();
    const int empty = static_cast<int>(start.size()) - 1, other = empty - 1;
    const auto lose = [&] {
        if (Player::Board() == start && !player.Pour({0, empty})) return false;
        while (Player::Levels().curStep > 0) {
            const bool isThere = !Player::Board()[static_cast<size_t>(empty)].empty();
            if (!player.WaitUntil(Player::AtRest) || !player.Pour(isThere ? IStep{empty, other} : IStep{other, empty}))
                return false;
        }
        return player.WaitFor("GameReliveUI", 10);
    };
    ASSERT_TRUE(lose()) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-lost"));
    ASSERT_TRUE(player.TapWhenReady("btnRelive"));
    player.Wait(0.5f);
    EXPECT_EQ(Player::Levels().curStep, ConfigMgr::Instance().settingConfig.reliveAddStep);
    ASSERT_TRUE(lose()) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("GameReliveUI/btnExit") && player.WaitFor("GameFailUI"));
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-given-up"));
    ASSERT_TRUE(player.TapWhenReady("GameFailUI/btnRestart") && player.WaitForBoard()) << player.Errors();
    EXPECT_EQ(Player::Board(), start);
    EXPECT_EQ(Player::Levels().curStep, Player::Levels().curLvStep());
    ASSERT_TRUE(lose()) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("GameReliveUI/btnExit") && player.TapWhenReady("GameFailUI/btnExit"));
    ASSERT_TRUE(player.WaitFor("StickModelLevelUI")) << "home is the list";
    EXPECT_EQ(StickMode().CurSelectLevelIndex(), 9);
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortSticks, TheListFindsTheNewestLevel) {
    StickRegular player;
    StickMode().SetCurSelectLevelIndex(33);
    StickMode().ComOneLevel();
    StickMode().SetCurSelectLevelIndex(3);
    ASSERT_TRUE(player.OpenList()) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("btnGoto")) << player.Shot("sticks-far");
    player.Wait(1);
    EXPECT_EQ(StickMode().CurSelectLevelIndex(), 34);
    EXPECT_FALSE(player.Find("btnGoto"));
    for (int i = 0; i < 6; ++i) player.Drag({100, 900}, {650, 900});
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("btnGoto")) << "also after it was moved by hand";
    player.Wait(1);
    EXPECT_EQ(StickModelLevelUICtrl::Instance().curMidLevelIndex(), 34);
    ASSERT_TRUE(player.Start()) << player.Errors();

    StickMode().SetCurSelectLevelIndex(3);  // begins with two finished skewers
    StickMode().ExitModel(false, false);
    ASSERT_TRUE(player.WaitForBoard()) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-finished"));
    for (const auto& stick : CupStickControl::Instance().itemControl.stickItemCtrls)
        EXPECT_EQ(
            stick->m_BallItems.Count() > 0 && stick->m_BallItems[0]->Img->sprite->Name().starts_with("pickItemCom"),
            stick->cupItemData.isFillCom);
    EXPECT_EQ(player.Errors(), "");
}

/// The other home screen leads into the normal mode, with the number of the chosen skewer; it begins with the level
/// that the player has reached there.
TEST(WaterSortSticks, ItsOwnHomePlaysThePath) {
    StickRegular player;
    const int reached = Player::Levels().CurLevelIndex();
    StickMode().SetCurSelectLevelIndex(3);
    auto& windows = GameFramework::UIModule::I();
    NHomeMenuUICtrl::Instance().AddInPopUI(PopUIType::RaceStartUI);
    EXPECT_TRUE(NHomeMenuUICtrl::Instance().popups.IsEmpty()) << "it doesn't know that one";
    windows.CloseAllNow();
    windows.Open("DrombPuzzle.UI.MainMenu", "HomeMenu_StickModelUI", Args::Of(false, NPageType::HomePage));
    ASSERT_TRUE(player.WaitFor("btnArchieve")) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("sticks-home"));
    ASSERT_TRUE(player.TapUntil("btnStart", [] { return NormalLevelControl::I().isInModelState; }));
    ASSERT_TRUE(player.WaitForBoard()) << player.Errors();
    EXPECT_EQ(Player::Levels().CurLevelIndex(), reached);
    EXPECT_EQ(player.Errors(), "");
}

/// Beside its levels that home has a page of pictures: a won level uncovers a piece.
TEST(WaterSortSticks, ItsOwnHomeHasPictures) {
    StickRegular player;
    PlaxpuzzleLevelControl& pictures = PlaxpuzzleLevelControl::I();
    Player::Levels().SetCurLevelIndex(31);
    ASSERT_TRUE(pictures.CheckDrombPuzzleUnlock());
    const auto open = [&](const std::string& shot) {
        auto& windows = GameFramework::UIModule::I();
        windows.CloseAllNow();
        windows.Open("DrombPuzzle.UI.MainMenu", "HomeMenu_StickModelUI", Args::Of(false, NPageType::DrombPuzzlePage));
        EXPECT_TRUE(player.WaitFor("LevelPuzzleUI/imgPlaxPuzzle")) << player.Errors();
        player.Wait(2);
        EXPECT_TRUE(player.Shot(shot));
    };
    const PlaxpuzzleLevelControl::Chapter picture = pictures.Unlocked()[0];
    open("pictures-first");
    for (int won = 1; won <= picture->LevelNum; ++won) {
        ASSERT_TRUE(player.TapUntil("LevelPuzzleUI/btnStart", [&] { return pictures.isInModelState; })) << won;
        ASSERT_TRUE(player.WaitForBoard() && player.Solve()) << player.Errors();
        ASSERT_TRUE(player.TapUntil("btnNext", [&] { return !pictures.isInModelState; })) << player.Errors();
        EXPECT_EQ(picture->comLevelNum, won);
        open("pictures-won-" + std::to_string(won));
        EXPECT_EQ(LevelPuzzleUICtrl::Instance().curComLevelBlockIndex, -1) << "the new piece has shown itself";
    }
    EXPECT_EQ(pictures.Complete().size(), 1u);
    EXPECT_FALSE(player.Find("LevelPuzzleUI/btnStart")) << "it is seen once more";
    open("pictures-later");
    EXPECT_TRUE(player.Find("LevelPuzzleUI/btnStart")) << "the other one waits";
    ASSERT_TRUE(player.TapWhenReady("LevelPuzzleUI/btnPre"));
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("LevelPuzzleUI/btnNext"));
    player.Wait(1);
    EXPECT_TRUE(player.Shot("pictures-next"));
    ASSERT_TRUE(player.TapWhenReady("btnReward"));
    player.Wait(1);
    EXPECT_TRUE(player.Shot("pictures-album"));
    player.PressBack();
    EXPECT_TRUE(player.WaitFor("LevelPuzzleUI/btnReward", 2)) << "back to the pictures";
    EXPECT_TRUE(player.Find("LevelPuzzleUI"));
    player.PressBack();
    EXPECT_TRUE(player.WaitUntil([&] { return player.Find("objHome"); }, 2)) << "and home";
    EXPECT_EQ(player.Errors(), "");
}

/// On every screen and in both languages; what it shows is for eyes: build/shots/sticks-*.
TEST(WaterSortSticks, OnEveryScreen) {
    using GameFramework::LangModule, GameFramework::ELangType;
    for (const auto& [size, name, language] :
         {std::tuple(Vec2(360, 640), "360-en", ELangType::EN), {Vec2(1080, 2400), "tall-zh", ELangType::ZH_CN}}) {
        SCOPED_TRACE(name);
        LangModule::LangTypeStatic = language;
        StickRegular player(size);
        LangModule::I().SetLangType(language);
        StickMode().SetCurSelectLevelIndex(33);
        ASSERT_TRUE(player.OpenList()) << player.Errors();
        player.Wait(1);
        EXPECT_TRUE(player.Shot(std::string("sticks-list-") + name));
        EXPECT_EQ(player.UnderTheNotch(), "");
        ASSERT_TRUE(player.Start()) << player.Errors();
        player.Wait(0.5f);
        EXPECT_TRUE(player.Shot(std::string("sticks-board-") + name));
        EXPECT_EQ(player.UnderTheNotch(), "");
        auto& windows = GameFramework::UIModule::I();
        for (const char* window : {"StickModelUnlockPopUI", "LipstickStartPopUI", "EndLessUnlockPopUI",
                                   "EndlessRestartPopUI", "GameSettle_EndLessUI"}) {
            windows.Open("DrombPuzzle.UI.MainMenu", window);
            ASSERT_TRUE(player.WaitFor(window));
            player.Wait(2.5f);
            EXPECT_TRUE(player.Shot(std::string(window) + "-" + name));
            windows.CloseForName(window);
            player.Wait(0.3f);
        }
        LangModule::ResetStatics();
        EXPECT_EQ(player.Errors(), "");
    }
}

}  // namespace
