#include "engine/base/Random.h"
#include "engine/draw/MeshRenderer.h"
#include "framework/core/AssetSource.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/items/ItemManager.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

/// The clock of a challenge runs out, and nobody wants to go on: the drawer or group is locked until a video was
/// watched.
void LoseChallenge(Player& player) {
    LevelControl& levels = player.Levels();
    const bool ofDrawer = levels.isGridEntityLimitChallenge;
    ASSERT_TRUE(player.WaitUntil([&] { return levels.CurTimeDown() > 0; }, 10));
    ASSERT_TRUE(player.WaitUntil([&] { return levels.isReviving || !levels.IsChallenged(); }, 90));
    player.Wait(1);
    player.Shot("packing-revive");
    ASSERT_TRUE(player.WaitUntil(
        [&] {
            if (player.Find("btnLose")) player.Tap("btnLose");
            return !levels.isReviving;
        },
        20));
    player.Wait(1.5f);
    const auto lockedDrawer =
        std::find_if(player.drawers.begin(), player.drawers.end(), [](auto& drawer) { return !drawer->isUnlockChain; });
    const auto lockedGroup =
        std::find_if(player.groups.begin(), player.groups.end(), [](auto& group) { return !group->isUnlockChain; });
    ASSERT_NE(lockedDrawer != player.drawers.end(), lockedGroup != player.groups.end());
    EXPECT_EQ(lockedDrawer != player.drawers.end(), ofDrawer);
    player.Shot(ofDrawer ? "packing-chained" : "packing-tied");
    player.NextVideo("watched");
    if (ofDrawer)
        player.OpenDrawer(static_cast<size_t>(lockedDrawer - player.drawers.begin()));
    else
        player.Choose(static_cast<size_t>(lockedGroup - player.groups.begin()));
    EXPECT_TRUE(
        player.WaitUntil([&] { return ofDrawer ? (*lockedDrawer)->isUnlockChain : (*lockedGroup)->isUnlockChain; }, 10))
        << "a video unlocks it";
    player.Wait(1);
}

TEST(Packing, ThirtyLevelsInARow) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    const char* last = std::getenv("LAST");
    const bool pictures = std::getenv("SHOTS");
    bool won = false, lost = false;
    for (int level = 1; level <= (last ? std::atoi(last) : 30); ++level) {
        SCOPED_TRACE(level);
        if (level == 12) {  // the app was ended and is started again
            const int64_t gold = Item::ItemManager::GetGoldCount();
            ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
            EXPECT_EQ(Item::ItemManager::GetGoldCount(), gold);
        }
        LevelControl& levels = player.Levels();
        ASSERT_EQ(levels.GetCurrentLevel(), level);
        const int things = levels.AllBlockCount;
        ASSERT_TRUE(player.OpenDoor());
        if (pictures) player.Shot("packing-level" + ToText(level));

        bool takenOut = level % 4 != 1;
        while (levels.InGridBlockCount < things - 1) {
            const bool before = levels.IsChallenged();
            ASSERT_TRUE(player.Pack(1)) << player.trouble;
            EXPECT_EQ(player.Things(), things);
            const bool challenged = levels.IsChallenged();
            won = won || (before && !challenged);
            if (challenged && level > 20 && !std::exchange(lost, true)) {
                LoseChallenge(player);
                if (testing::Test::HasFatalFailure()) return;
            }
            if (takenOut || challenged || !player.Open() || levels.InGridBlockCount < things / 3) continue;
            takenOut = true;
            const int packed = levels.InGridBlockCount;
            ASSERT_TRUE(player.TakeOut(2)) << player.trouble;
            EXPECT_LT(levels.InGridBlockCount, packed);
            EXPECT_EQ(player.Things(), things);
        }
        if (pictures) player.Shot("packing-level" + ToText(level) + "-full");
        ASSERT_TRUE(player.Pack()) << player.trouble;
        ASSERT_TRUE(levels.isGameOver);
        ASSERT_TRUE(player.GoOn()) << player.trouble;
    }
    EXPECT_TRUE(won && lost) << "a challenge each way";
    EXPECT_EQ(player.Errors(), "");
}

/// Their templates are named by the width of the drawer that they lock.
TEST(Packing, ChainsFitTheirDrawers) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    for (int width = 1; width <= 5; ++width) {
        Ref<SceneObject> chain;
        GameFramework::AssetSource::I().LoadTemplate(Format("Prefabs/Chain_{0}", width),
                                                     [&](SceneObject* made, const auto&) { chain = made; });
        ASSERT_TRUE(player.WaitUntil([&] { return bool(chain); }, 2)) << width;
        float left = 100, right = -100;
        for (const MeshRenderer* part : chain->Find("Links")->GetAllBelow<MeshRenderer>(true)) {
            const Mesh::Box& box = part->mesh->Bounds();
            for (float side : {-1.f, 1.f}) {
                const Vec3 end = box.middle + Vec3(side * box.half.x, 0, 0);
                const float x = chain->ToLocal(part->Owner()->ToWorld(end)).x;
                left = std::min(left, x), right = std::max(right, x);
            }
        }
        EXPECT_NEAR(left, 0, 0.2f) << width;
        EXPECT_NEAR(right, static_cast<float>(width), 0.2f) << width;
    }
}

/// A group whose clock ran out is tied up until a video was watched, and its ribbon goes where it goes.
void TieAGroup(int strategy) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ProcessControl::chapingcelue = strategy;
    LevelControl& levels = player.Levels();
    levels.GMSkipLevel(35);
    ASSERT_TRUE(player.GoOn() && player.OpenDoor()) << player.trouble;
    if (strategy == 3) ASSERT_TRUE(player.OpenDrawer(0)) << player.trouble;  // the belt hides until then
    const Ref<ItemGroupEntity> tied = player.groups[1];
    ASSERT_TRUE(player.Choose(1));
    ASSERT_TRUE(player.WaitUntil([&] { return levels.isReviving; }, 60));
    ASSERT_TRUE(player.TapWhenReady("btnLose") && player.WaitUntil([&] { return !tied->isUnlockChain; }, 5));
    ASSERT_TRUE(player.OpenDrawer(0)) << player.trouble;
    const auto stroke = [&] {
        const auto at = [&](float x, float z) { return player.OnScreen(player.Open()->Owner()->ToWorld({x, 0, z})); };
        for (float z : {0.5f, 1.5f, 2.5f}) player.Drag(at(0.3f, z), at(1.7f, z));
    };
    const auto tapTied = [&] {
        player.TapAt(player.OnScreen(tied->Owner()->ToWorld({3, 0.5f, 0})));
        player.Wait(2);
    };
    player.NextVideo("closed");
    tapTied();
    stroke();
    EXPECT_EQ(levels.InGridBlockCount, 0) << "it is still tied";

    ASSERT_TRUE(player.Choose(0));
    stroke();
    ASSERT_TRUE(player.groups[0]->All_itemEntities.empty());
    ASSERT_TRUE(player.Choose(2));
    player.Wait(2);  // its empty trays go to the end, and the others close ranks
    const auto x = [](const SceneObject* object) { return object->LocalPosition().x; };
    EXPECT_LT(x(tied->Owner()), 0.1f);
    EXPECT_NEAR(x(player.Board().curBowknot.Get()), x(tied->Owner()) + static_cast<float>(tied->SizeX / 2), 0.1f);
    player.Shot("packing-tied-first");

    player.Wait(4);
    tapTied();
    EXPECT_TRUE(tied->isUnlockChain);
    EXPECT_EQ(player.Board().selectedGroup, tied) << "who watched for it wants it";
    EXPECT_EQ(player.Errors(), "");
}

TEST(Packing, ARibbonHoldsItsGroup) { TieAGroup(2); }
TEST(Packing, ARibbonHoldsItsGroupWhereTheBeltHides) { TieAGroup(3); }

/// Else it would hang in the air.
TEST(Packing, WhatLiesOnTopComesOutFirst) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Levels().GMSkipLevel(12);
    ASSERT_TRUE(player.GoOn() && player.OpenDoor() && player.Pack(6)) << player.trouble;
    const std::vector<Ref<ItemEntity>> packed = Player::Open()->ItemEntityList;
    const Ref<ItemEntity> upper = packed.back();
    const auto lower =
        std::ranges::find_if(packed, [&](const auto& each) { return each->Carries(upper->inGridPos, upper->Size()); });
    ASSERT_TRUE(lower != packed.end() && player.TapWhenReady("btnRecall", 3));
    player.Touch(**lower);
    EXPECT_EQ(Player::Open()->ItemEntityList, std::vector(packed.begin(), packed.end() - 1));
}

/// A child has the phone: taps and strokes all over the board, in the middle of whatever moves.
TEST(Packing, AWildFingerLosesNothing) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    Random random(5);
    const auto point = [&] { return Vec2(random.Range(40.f, 660.f), random.Range(120.f, 860.f)); };
    LevelControl& levels = player.Levels();
    for (int level : {8, 15, 25}) {  // the last two with a challenge
        SCOPED_TRACE(level);
        levels.GMSkipLevel(level);
        ASSERT_TRUE(player.GoOn()) << player.trouble;
        for (int i = 0; i < 120 && !levels.isGameOver; ++i) {
            if (random.Chance(0.5f))
                player.TapAt(point());
            else
                player.Drag(point(), point(), random.Range(0.02f, 0.4f));
            for (const char* button : {"btnCloseGrid", "btnRecall", "btnLose"})
                if (SceneObject* object = player.Find(button); object && player.PointOf(*object) && random.Chance(0.1f))
                    player.Tap(button);
            player.Wait(random.Range(0.f, 0.5f));
            if (!levels.isGameOver) ASSERT_EQ(player.Things(), levels.AllBlockCount) << i;
        }
        EXPECT_GT(levels.InGridBlockCount, 0);
        if (levels.isReviving) player.TapUntil("btnLose", [&] { return !levels.isReviving; });
        player.Clear();
    }
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Sarn
