// What an operator can switch on about looks and layouts: with each of them home stands and a level is won.
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "tests/play/watersort/Regular.h"

#include <gtest/gtest.h>

using namespace DrombPuzzle;

namespace {

struct Switch {
    const char* name;
    void (*throwIt)();
    Vec2 screen = {720, 1280};
};
void PrintTo(const Switch& thrown, std::ostream* out) { *out << thrown.name; }

CurProcessData& Process() { return ProcessControl::I().curProcessData; }

struct Thrown : Regular {
    using Regular::Regular;
    /// As if it had been on from the beginning.
    bool Open(const Switch& thrown) {
        return TapWhenReady("WaterSort") && WaitUntil(
                                                [&] {
                                                    thrown.throwIt();
                                                    Process().isOpenLipstickM = false;  // its offer comes first
                                                    const SceneObject* start = Find("btnStart");
                                                    return (start && PointOf(*start)) || (ReadGifts(), false);
                                                },
                                                60);
    }
};

class WaterSortLookSwitches : public testing::TestWithParam<Switch> {};

TEST_P(WaterSortLookSwitches, ALevelIsWonWithIt) {
    const std::string name = std::string("switch-") + GetParam().name;
    Thrown app(GetParam().screen);
    ASSERT_TRUE(app.Open(GetParam())) << app.Errors();
    ASSERT_TRUE(app.GoTo(45, "objSelectFlag")) << app.Errors();
    app.Wait(1.5f);  // for what it announces
    ASSERT_TRUE(app.BackHome()) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot(name + "-home"));
    for (const char* window : {"RaceStartUI", "RaceProShowUI"}) {
        ASSERT_TRUE(OpenWindow(window));
        app.Wait(0.7f);  // faces still run past
        EXPECT_TRUE(app.Shot(name + "-" + window));
        GameFramework::UIModule::I().CloseForName(window);
        app.Wait(0.3f);
    }
    for (const char* tab : {"btnTroChall", "btnRank", "btnHome"}) {
        if (!app.Find(tab)) continue;
        ASSERT_TRUE(app.TapWhenReady(tab));
        app.Wait(1.5f);
        EXPECT_TRUE(app.Shot(name + "-" + tab));
    }
    EXPECT_FALSE(app.Find("TrophyChallUI")) << "where the calendar has a page it needs no window";
    Player::UseTestBoards();
    const_cast<LevelConfig*>(NormalLevelControl::I().GetRealLvConfig(20))->savePortCoin = 5;
    Player::Levels().SetIsUnlockSavePort(true);
    Player::Levels().SetCurMaxLevelIndex(20);  // the newest one pays
    ASSERT_TRUE(app.EnterLevel(20)) << app.Errors();
    EXPECT_TRUE(app.Shot(name + "-level"));
    ASSERT_TRUE(app.TapWhenReady("btnSetting"));
    app.Wait(1);
    EXPECT_TRUE(app.Shot(name + "-settings"));
    ASSERT_TRUE(app.TapWhenReady("btnContinue"));
    app.Wait(0.5f);
    ASSERT_TRUE(app.Solve()) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot(name + "-result"));
    const SceneObject* pig = app.Find("imgPig");
    EXPECT_TRUE(pig && pig->Get<Image>()->Enabled() && pig->Get<Image>()->sprite);
    ASSERT_TRUE(app.TakeCoins()) << app.Errors();
    app.Wait(2);
    EXPECT_TRUE(app.Shot(name + "-back"));
    EXPECT_EQ(app.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(
    Each, WaterSortLookSwitches,
    testing::Values(Switch{"loading", [] { ProcessControl::I().IsHaveLoadingUI = true; }},
                    Switch{"flags",
                           [] {
                               ProcessControl::I().isUseCountryFlg = true;
                               Process().isUseNewWarterWave = Process().isUseNewResReaIcon = true;
                               ProcessControl::I().isUseApplicationGame = true;
                           }},
                    Switch{"speed",
                           [] {
                               Process().isOpenThreeRatioCtrl = Process().isOpenThreeRatioInMainFun = true;
                               Process().isOpenThreeRatioInSet = Process().isOpenTrophyChall = true;
                               ProcessControl::I().raceModelNeedFrame = true;
                           },
                           {1080, 2400}},
                    Switch{"layout", [] { ProcessControl::I().isOpenIOS_CSK = true; }, {1080, 2400}}),
    [](const auto& row) { return std::string(row.param.name); });

/// Prizes that no shop sells, and the dark one of the other layout.
TEST(WaterSortBackgrounds, EachHasItsPictureAndCanBeReadOn) {
    Thrown app(Vec2(720, 1280));
    ASSERT_TRUE(app.Open({"", [] { ProcessControl::I().isOpenIOS_CSK = true; }})) << app.Errors();
    ASSERT_TRUE(app.GoTo(60, "objSelectFlag")) << app.Errors();
    app.Wait(1.5f);
    ASSERT_TRUE(app.BackHome()) << app.Errors();
    Player::UseTestBoards();
    for (const int background : {112, 113, 114, 111}) {
        NewSkinUIControl::I().bgSkinControl.UnlockSkin(background);
        app.Wait(0.5f);
        const std::string name = "background-" + std::to_string(background);
        EXPECT_TRUE(app.Shot(name + "-home"));
        ASSERT_TRUE(app.EnterLevel(20)) << app.Errors();
        EXPECT_TRUE(app.Shot(name + "-level"));
        NormalLevelControl::I().ExitModel(true, false);
        ASSERT_TRUE(app.WaitFor("objSelectFlag"));
        app.Wait(1);
        if (background != 111) continue;
        for (const char* window :
             {"DiamondPuzzleUI", "LevelPuzzleUI", "NewSkinUI", "StickModelLevelUI", "EndgameSelectUI"}) {
            if (!OpenWindow(window)) continue;
            app.Wait(1.5f);
            EXPECT_TRUE(app.Shot(name + "-" + window));
            GameFramework::UIModule::I().CloseForName(window);
            app.Wait(0.5f);
        }
        for (const char* tab : {"btnSkin", "btnRank", "btnHome"}) {
            ASSERT_TRUE(app.TapWhenReady(tab));
            app.Wait(1.5f);
            EXPECT_TRUE(app.Shot(name + "-" + tab));
        }
    }
    StickLevelControl::I().EnterModel();
    ASSERT_TRUE(app.WaitForBoard()) << app.Errors();
    EXPECT_TRUE(app.Shot("layout-skewers"));
    EXPECT_EQ(app.Errors(), "");
}

/// Only while the stream falls; then it lies in the pool again.
TEST(WaterSortLipsticks, AReceivingTubeFoams) {
    Regular app(20);
    ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    GameFramework::UIModule::I().CloseAllNow();
    LipstickLevelControl::I().ResetTodayData();
    LipstickLevelControl::I().EnterModel();
    ASSERT_TRUE(app.WaitForBoard()) << app.Errors();
    const auto foams = [&] { return app.Find("JYV_Effect_SL_X") != nullptr; };
    const IStep pour = Player::Way().front();
    ASSERT_TRUE(app.TapTube(pour.from));
    app.Wait(0.2f);
    ASSERT_TRUE(app.TapTube(pour.to) && app.WaitUntil(foams, 3));
    app.Wait(0.15f);
    EXPECT_TRUE(app.Shot("lipstick-foam"));
    app.Wait(0.15f);
    EXPECT_TRUE(app.Shot("lipstick-foam-2"));
    EXPECT_TRUE(app.WaitUntil([&] { return Player::AtRest() && !foams(); }, 5));
    EXPECT_EQ(app.Errors(), "");
}

/// A table that gives one place to two skins.
TEST(WaterSortBackgrounds, APlaceWithoutASkinIsAnEmptyCard) {
    Regular app(13);
    ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    const auto* row = ConfigMgr::Instance().dicNewSkin.Find(102);
    const_cast<NewSkinConfig*>(row)->rawIndex01 = 3;
    ASSERT_TRUE(app.TapWhenReady("btnSkin") && app.TapWhenReady("btnBgSkinLable"));
    app.Wait(1.5f);
    EXPECT_TRUE(app.Find("objEmpty"));
    EXPECT_TRUE(app.Shot("skins-empty"));
    const_cast<NewSkinConfig*>(row)->rawIndex01 = 2;
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
