#include "framework/ui/UIModule.h"
#include "games/packing/data/ConfigMgr.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

/// Pictures of one board on all kinds of screens.
TEST(Packing, Looks) {
    for (Vec2 screen : {Vec2(360, 640), Vec2(1080, 2400), Vec2(1536, 2048)}) {
        Player player(screen);
        ASSERT_TRUE(player.OpenGame());
        const std::string name = "packing-" + ToText(static_cast<int>(screen.x));
        player.Levels().GMSkipLevel(8);
        ASSERT_TRUE(player.GoOn()) << player.trouble;
        ASSERT_TRUE(player.OpenDoor());
        player.Shot(name + "-open");
        EXPECT_TRUE(player.Pack(12)) << player.trouble;
        player.Shot(name + "-half");
        EXPECT_EQ(player.Errors(), "");
    }
}

TEST(Packing, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Wait(0.5f);
    player.Shot("packing-closed");
    player.TapAt(player.OnScreen(player.Board().CurFridgeObj->ToWorld({2.8f, 4, -1})));
    player.Wait(0.45f);
    player.Shot("packing-opening");
    EXPECT_TRUE(player.OpenDoor());
    player.Shot("packing-open");
    EXPECT_TRUE(player.OpenDrawer(0));
    player.Wait(0.3f);
    player.Shot("packing-drawer");
    EXPECT_TRUE(player.Choose(0));
    player.Wait(0.5f);
    player.Shot("packing-stroke");
    EXPECT_TRUE(player.Pack(4)) << player.trouble;
    player.Shot("packing-four");
    player.Wait(1);
    EXPECT_TRUE(player.Pack()) << player.trouble;
    player.Wait(0.4f);
    player.Shot("packing-last");
    player.Wait(0.8f);
    player.Shot("packing-closing");
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    EXPECT_EQ(player.Levels().GetCurrentLevel(), 2);
    EXPECT_EQ(player.Errors(), "");
}

/// Whoever begins with the bread, or closes the drawer empty, is still shown it; then the hand strokes over its cells.
TEST(Packing, TheHandStaysUntilADrawerIsOpen) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor() && player.Choose(0));
    EXPECT_TRUE(player.Find("imgFinger"));
    ASSERT_TRUE(player.OpenDrawer(0) && player.CloseDrawer());
    EXPECT_TRUE(player.WaitFor("imgFinger", 1));
    ASSERT_TRUE(player.OpenDrawer(0) && player.Find("imgFinger"));
    const Vec2 hand = GameFramework::UIModule::I().UICamera->WorldToScreen(player.Find("imgFinger")->Position());
    EXPECT_NEAR(hand.y, player.OnScreen(player.Open()->Owner()->ToWorld({2.5f, 0, 0.5f})).y, 3);
    ASSERT_TRUE(player.Pack(5)) << player.trouble;
    EXPECT_FALSE(player.Find("imgFinger"));

    player.Levels().GMSkipLevel(2);  // where it slides the belt
    ASSERT_TRUE(player.GoOn() && player.OpenDoor() && player.OpenDrawer(0)) << player.trouble;
    ASSERT_TRUE(player.Choose(0));
    const auto cell = [&](float x) { return player.OnScreen(player.Open()->Owner()->ToWorld({x, 0, 0.5f})); };
    player.Drag(cell(0.5f), cell(2.5f));
    ASSERT_TRUE(player.Levels().InGridBlockCount == 3 && player.Find("imgFinger"));
    ASSERT_TRUE(player.Choose(1));
    EXPECT_FALSE(player.Find("imgFinger")) << "who goes on by taps has found his way";
}

/// However few frames see the finger: each cell that it crosses takes a thing.
TEST(Packing, AQuickStrokeFillsARow) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor() && player.OpenDrawer(0) && player.Choose(0));
    player.Wait(0.5f);
    const auto cell = [&](float x) { return player.OnScreen(player.Open()->Owner()->ToWorld({x, 0, 0.5f})); };
    player.Drag(cell(0.5f), cell(4.5f), 0.05f);
    EXPECT_EQ(player.Levels().InGridBlockCount, 5);
}

/// Nobody has told them to tap first.
TEST(Packing, ThingsAreDraggedFromTheBelt) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor() && player.OpenDrawer(0));
    const Vec2 from = player.OnScreen(player.groups[1]->Owner()->ToWorld({3, 0.5f, 0}));
    player.Drag(from, player.OnScreen(player.Open()->Owner()->ToWorld({2.5f, 0, 0.5f})));
    EXPECT_EQ(player.Board().selectedGroup, player.groups[1]);
    EXPECT_GT(player.Levels().InGridBlockCount, 0);
    EXPECT_EQ(player.groups[0]->All_itemEntities.size(), 5u);
}

TEST(Packing, ThingsThatAreDraggedToAClosedDrawerOpenIt) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor());
    const auto* things = player.groups[1]->Owner();
    const auto* drawer = player.drawers[0]->Owner();
    player.Drag(Player::OnScreen(things->ToWorld({1, 0.5f, 0})), Player::OnScreen(drawer->ToWorld({2, 0.3f, 0})));
    EXPECT_EQ(Player::Open(), player.drawers[0].Get());
    EXPECT_EQ(Player::Board().selectedGroup, player.groups[1]);
    player.Wait(1);
    player.Shot("packing-dragged");
}

/// The frame in which the finger lifts holds only a part of its way.
TEST(Packing, APushedBeltGlidesOn) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor());
    const Vec2 from = player.OnScreen(player.groups[1]->Owner()->ToWorld({3, 0.5f, 0}));
    const auto finger = [&](TouchPhase phase, float way) {
        Input::Feed({0, phase, from - Vec2(way, 0), {}});
        player.Step();
    };
    finger(TouchPhase::Began, 0), finger(TouchPhase::Moved, 60), finger(TouchPhase::Moved, 120);
    const float speed = player.Board().speed;
    EXPECT_GT(speed, 0);
    finger(TouchPhase::Ended, 125);
    EXPECT_GT(player.Board().speed, speed * 0.9f);
}

/// After the last row the levels come again, but for the first ones.
TEST(Packing, AfterTheLastLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    for (auto [level, row] : {std::pair{101, 7}, {194, 100}, {195, 7}}) {
        player.Levels().GMSkipLevel(level);
        ASSERT_TRUE(player.GoOn()) << player.trouble;
        EXPECT_EQ(player.Levels().GetCurrentLevel(), level);
        EXPECT_EQ(player.Levels().CurFridgeConfig()->id, ConfigMgr::Instance().dicLevel.Find(row)->FridgeID);
    }
    EXPECT_TRUE(player.OpenDoor());
    EXPECT_TRUE(player.Pack(5)) << player.trouble;
    EXPECT_EQ(player.Errors(), "");
}

/// A tester jumps while the last level's result lies there, and while the shop does.
TEST(Packing, AJumpGoesWhereItSays) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    LevelControl& levels = player.Levels();
    for (auto [window, level] : {std::pair{"SettleUI", 9}, {"ShopUI", 30}}) {
        SCOPED_TRACE(window);
        levels.GMSkipLevel(5);  // wins
        ASSERT_TRUE(player.WaitUntil(
            [&, window = window] {
                player.TapIfSeen("btnCommonGold");
                return player.Find(window) != nullptr;
            },
            30));
        levels.GMSkipLevel(level);
        ASSERT_TRUE(player.GoOn()) << player.trouble;
        EXPECT_EQ(levels.GetCurrentLevel(), level);
        EXPECT_EQ(levels.CurFridgeConfig()->id, ConfigMgr::Instance().dicLevel.Find(level)->FridgeID);
    }
}

}  // namespace
}  // namespace Proj_Sarn
