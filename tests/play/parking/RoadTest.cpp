#include "engine/base/Routine.h"
#include "engine/tween/Tween.h"
#include "framework/ui/UIModule.h"
#include "games/parking/controls/CollectKeyControl.h"
#include "games/parking/street/GameSceneBuilder.h"
#include "games/parking/street/LevelLoader.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// What runs while a board stands still: it must be the same after the thirtieth level as after the third.
struct Running {
    size_t tweens = Tween::RunningCount(), waits = RoutineScheduler::WaitingCount();
    size_t windows = GameFramework::UIModule::I().UIList().Count();
    size_t cars = Scenes::FindComponents<PlayerControl>().size();
};

/// Uses an item on a car: that one leaves at once.
void RemoveACar(Player& player) {
    const int cars = player.Game().TotalCars();
    player.Game().SetUsingItem(true, ItemType::RemoveCar);
    player.TapAt(Player::OnScreen(player.Game().Cars().back()->Owner()->Position() + Vec3(0, 0.5f, 0)));
    EXPECT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() == cars - 1; }, 3));
    EXPECT_FALSE(player.Game().IsUsingItem);
}

/// Begins again after the first move: the same things stand there again.
void Restart(Player& player) {
    const int cars = player.Game().TotalCars();
    const auto& things = player.Levels().levelLoader->sceneBuilder->Things();
    const int made = things.MadeCount();
    ASSERT_TRUE(player.DragNext(true));
    player.Wait(2);
    ASSERT_TRUE(player.TapWhenReady("restart"));
    player.Wait(1);
    ASSERT_TRUE(player.WaitToPlay());
    player.Wait(1);
    EXPECT_EQ(player.Game().TotalCars(), cars);
    EXPECT_EQ(things.MadeCount(), made) << "new things were made for the same board";
}

/// Drives into the person, and takes the other chance that a video gives.
void HitSomebodyAndGoOn(Player& player) {
    const int cars = player.Game().TotalCars();
    for (int i = 0; i < 60 && !player.Lost(); ++i) {
        player.DragNext(false);
        player.Wait(0.5f);
    }
    ASSERT_TRUE(player.Lost()) << "nobody was hit";
    EXPECT_EQ(player.Game().ChallengeFailReason, ChallengeFialReason::HitNPC);
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("btn_revive"));
    ASSERT_TRUE(player.WaitToPlay()) << player.Errors();
    EXPECT_LE(player.Game().TotalCars(), cars);
}

/// Thirty levels in a row, as a person plays them: with a restart, a car that an item takes away, keys, an accident and
/// another chance.
TEST(ParkingRoad, ThirtyLevels) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    Running first;
    bool hitSomebody = false;
    for (int level = 1; level <= 30; ++level) {
        SCOPED_TRACE("level " + ToText(level));
        ASSERT_TRUE(player.WaitToPlay()) << player.Errors();
        EXPECT_EQ(player.Levels().GetlevelID(), level);
        player.Wait(1.5f);
        const Running now;
        if (level == 3) first = now;
        printf("level %d: %d cars, %zu tweens, %zu waits, %zu windows\n", level, player.Game().TotalCars(), now.tweens, now.waits, now.windows);
        EXPECT_EQ(now.cars, size_t(player.Game().TotalCars())) << "cars of another board stand there";
        if (level > 3) {
            EXPECT_LE(now.tweens, first.tweens + 1);
            EXPECT_LE(now.waits, first.waits + 1);
        }
        const bool withKey = level % 10 == 0;
        EXPECT_EQ(CollectKeyControl::I().IsCollecting(), withKey);
        if (level == 5) Restart(player);
        if (level == 7) RemoveACar(player);
        if (!hitSomebody && Scenes::FindComponent<NPCControl>()) {
            HitSomebodyAndGoOn(player);
            hitSomebody = true;
        }
        const bool won = player.PlayLevel();
        if (!won) player.Shot("parking-stuck");
        ASSERT_TRUE(won);
        const bool wentOn = player.GoOn();
        if (!wentOn) player.Shot("parking-stuck");
        ASSERT_TRUE(wentOn) << player.Errors();
    }
    EXPECT_TRUE(hitSomebody);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
