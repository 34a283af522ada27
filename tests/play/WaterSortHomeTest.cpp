// The home screen of the water-sort game: its path of levels, and the ways into a level and back.
#include "games/watersort/controllers/GameSettleUICtrl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/NormalLevelControl.h"
#include "tests/play/PlayDriver.h"

using namespace DrombPuzzle;

namespace {

/// From the menu to the home screen, with its path standing.
bool OpenHome(PlayDriver& app) {
    if (!app.WaitFor("WaterSort")) return false;
    app.Wait(1);  // until the curtain is up
    return app.Tap("WaterSort") && app.WaitFor("btnStart") && app.WaitFor("objCup", 120);
}

/// Home again, as after a level.
bool ComeHome(PlayDriver& app, int level, bool isPassed) {
    LevelControl::I().SetCurLevelIndex(level);
    LevelControl::I().SetCurMaxLevelIndex(isPassed ? level - 1 : level);
    NormalLevelControl::I().ExitModel(true, isPassed);
    return app.WaitFor("objCup", 120);
}

TEST(WaterSortHome, FitsItsScreens) {
    for (const auto& [size, name] : {std::pair(Vec2(360, 640), "home-360"), std::pair(Vec2(720, 1280), "home-720"), std::pair(Vec2(1080, 2400), "home-tall")}) {
        PlayDriver app(size);
        ASSERT_TRUE(OpenHome(app)) << app.Errors();
        app.Wait(4);
        EXPECT_TRUE(app.Shot(name));
        EXPECT_TRUE(app.PointOf(*app.Find("btnStart")));
        EXPECT_EQ(app.Errors(), "");
        ASSERT_TRUE(ComeHome(app, 27, false));
        app.Wait(1);
        EXPECT_TRUE(app.Shot(std::string(name) + "-27"));
    }
}

TEST(WaterSortHome, WaterRisesToTheNextLevel) {
    PlayDriver app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    GameSettleUICtrl::Instance().initCoinNum = 80;
    ASSERT_TRUE(ComeHome(app, 6, true));
    for (int i = 0; i < 6; ++i) {
        app.Wait(0.4f);
        app.Shot("home-rise-" + std::to_string(i));
    }
    EXPECT_EQ(LevelControl::I().CurMaxLevelIndex(), 6);
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
