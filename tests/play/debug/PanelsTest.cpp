#include "debug/core/AppScenes.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/items/ItemManager.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "tests/play/debug/Tester.h"

namespace CommonGameModule::Debugger {
namespace {

TEST(Panels, WaterSort) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.TapWhenReady("WaterSort"));
    ASSERT_TRUE(tester.WaitFor("btnStart", 30));
    tester.Wait(3);
    const int coins = DrombPuzzle::LevelControl::I().CurCoinNum();
    DrombPuzzle::RaceLevelCtrl& race = *DrombPuzzle::ActivityLevelFactory::Instance().raceLevelCtrl;
    static_cast<DrombPuzzle::ActivityLevelDataBase&>(race.Data()) = {1, 4, true};
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Command("打开全屏GM", ""));
    ASSERT_TRUE(tester.WaitFor("点击增加金币(不会即时刷新显示)"));
    tester.Wait(0.5f);
    tester.Shot("panel-watersort");
    EXPECT_FALSE(tester.PointOf(*tester.Find("btnStart"))) << "the game lies behind it";
    const std::string rival = race.raceJointDatas.back().Name();
    tester.Drag({354, 600}, {354, 5});
    tester.Shot("panel-watersort-race");
    ASSERT_TRUE(tester.Tap(rival + "/Slider"));
    EXPECT_EQ(race.raceJointDatas.front().Name(), rival) << "moved half way, he leads";
    tester.Drag({354, 20}, {354, 635});
    ASSERT_TRUE(tester.Tap("Rows/Field"));
    tester.Type("x");
    EXPECT_EQ(tester.TextOf("Rows/Field/Value"), "100") << "no number";
    tester.Type("5");
    EXPECT_EQ(tester.TextOf("Rows/Field/Value"), "1005");
    ASSERT_TRUE(tester.Tap("点击增加金币(不会即时刷新显示)"));
    tester.Step(2);
    EXPECT_EQ(DrombPuzzle::LevelControl::I().CurCoinNum(), coins + 1005);
    EXPECT_FALSE(tester.Find("点击增加金币(不会即时刷新显示)"));
    EXPECT_TRUE(tester.PointOf(*tester.Find("btnStart")));
    EXPECT_EQ(tester.Errors(), "");
}

TEST(Panels, Packing) {
    Tester tester({360, 640});
    EXPECT_GE(AppScenes::ActiveIndex(), 0);
    ASSERT_TRUE(tester.TapWhenReady("Packing"));
    ASSERT_TRUE(tester.WaitUntil(
        [] {
            auto* levels = Proj_Sarn::LevelControl::TryGet();
            return levels && levels->InitGameFinished && !levels->isLoading && levels->AllBlockCount > 0;
        },
        30));
    ASSERT_TRUE(tester.WaitFor("GMSwitch/GM") && tester.Unfold() && tester.Go("GameInfo"));
    EXPECT_FALSE(tester.Find("GMSwitch/GM")) << "it would lie over the way out";
    EXPECT_EQ(AppScenes::ActiveIndex(), -1) << "though the app has a scene of that name, too";
    const SceneObject& belt = *Proj_Sarn::MoveControl::Instance()->items;
    const float before = belt.LocalPosition().x;
    tester.Drag({300, 100}, {60, 100});
    EXPECT_EQ(belt.LocalPosition().x, before) << "the stroke was the console's";
    ASSERT_TRUE(tester.Fold());

    const int64_t gold = Proj_Sarn::Item::ItemManager::GetGoldCount();
    ASSERT_TRUE(tester.TapWhenReady("GMSwitch/GM"));
    ASSERT_TRUE(tester.TapWhenReady("添加金币"));
    EXPECT_EQ(Proj_Sarn::Item::ItemManager::GetGoldCount(), gold + 10000);
    tester.Shot("panel-packing");
    ASSERT_TRUE(tester.Fill("Rows/Field", "5"));
    ASSERT_TRUE(tester.TapWhenReady("设置关卡"));
    EXPECT_FALSE(tester.Find("设置关卡"));
    EXPECT_TRUE(tester.WaitUntil([] { return Proj_Sarn::LevelControl::I().GetCurrentLevel() == 5; }, 10))
        << "level 4 is won";
    EXPECT_EQ(tester.Errors(), "");
}

}  // namespace
}  // namespace CommonGameModule::Debugger
