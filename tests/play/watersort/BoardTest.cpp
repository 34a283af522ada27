// What a full board costs while five of its tubes pour, and while nothing happens.
#include "engine/draw/Renderer.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "tests/play/PlayDriver.h"
#include "tests/support/Work.h"

using namespace DrombPuzzle;

namespace {

CupItemControl& Cups() { return CupCtrl::Instance().itemControl; }
bool IsAtRest() { return LevelControl::I().levelLoadCom && Cups().CheckAllCupIsIdel(); }

/// Milliseconds.
double FrameCost(PlayDriver& app, int frames) {
    return Cost([&] { app.Step(frames); }) / frames;
}

TEST(WaterSortSpeed, FivePoursAtOnce) {
    PlayDriver app;
    ASSERT_TRUE(app.WaitUntil([&] { return app.Find("WaterSort") && app.PointOf(*app.Find("WaterSort")); }) &&
                app.Tap("WaterSort"));
    ASSERT_TRUE(app.WaitFor("homelevelItem", 40)) << app.Errors();
    app.Wait(1);
    ASSERT_TRUE(app.Tap("btnStart") && app.WaitUntil(IsAtRest, 40)) << app.Errors();
    app.Wait(1);  // the first level's guide stands, and goes with its board
    LevelConfig level;
    level.cups = {7, 7};
    level.cupWaterNum = 4;
    level.waters = {"1/2/3/3", "2/1/4/4", "3/4/5/5", "4/3/6/6", "5/6/7/7", "6/5/8/8", "7/8/9/9",
                    "9/3",     "8/4",     "7/5",     "1/6",     "2/7",     "#",       "#"};
    LevelControl::I().curLevelConfig = &level;
    CupCtrl::Instance().LoadLevelCups(CupCtrl::Instance().cupAreaRect.Get(), {});
    ASSERT_TRUE(app.WaitUntil(IsAtRest, 40)) << app.Errors();
    app.Wait(5);

    const double idle = FrameCost(app, 120);
    Renderer::DrawDue();
    app.Step(2);
    Renderer::DrawDue();
    EXPECT_EQ(Renderer::LastFrame().meshesRebuilt, 0) << "an idle board writes no mesh";

    CupCtrl::Instance().cupCurOperateSpRatio = 0.4f;  // so that all five overlap
    for (int tube = 0; tube < 5; ++tube) {
        for (int tapped : {tube, tube + 7}) {
            const auto* view = dynamic_cast<const UI::MainMenu::CupItem*>(
                Cups().cupItemCtrls[static_cast<size_t>(tapped)]->m_cupItem.Get());
            const auto point = app.PointOf(*view->gameObject);
            ASSERT_TRUE(point) << tapped;
            app.TapAt(*point);
            app.Wait(tapped < 7 ? 0.3f : 0.05f);
        }
    }
    int pouring = 0;
    for (const auto& cup : Cups().cupItemCtrls) pouring += !cup->cupStateCtrl->CheckWaterOperateIsOver();
    EXPECT_EQ(pouring, 5);
    app.Shot("board-five-pours");
    const double busy = FrameCost(app, 60);
    std::printf("a frame of 14 tubes at rest: %.2f ms, with five pours: %.2f ms\n", idle, busy);
    EXPECT_TRUE(Within(busy, 4 * slower));
    ASSERT_TRUE(app.WaitUntil(IsAtRest, 40));
    Tubes seen;
    Cups().GetCurCupDatas(seen);
    EXPECT_EQ(seen, CupCtrl::Instance().levelDataRecoder.curCupDatas);
    EXPECT_EQ(seen[7], (Tube{9, 3, 3, 3}));
    LevelControl::I().curLevelConfig = nullptr;
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
