#include "common/messages/CommonMsgDispatcher.h"
#include "engine/base/Routine.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/ui/UIModule.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/GameSceneBuilder.h"
#include "games/parking/street/LevelLoader.h"
#include "games/parking/street/RoadMeshGenerate.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>
#include <malloc.h>

namespace Proj_Tavik {
namespace {

/// What runs while a board stands still: it must be the same after the thirtieth level as after the third.
struct Running {
    size_t tweens = Tween::RunningCount(), waits = RoutineScheduler::WaitingCount();
    size_t windows = GameFramework::UIModule::I().UIList().Count();
    size_t cars = Scenes::FindComponents<PlayerControl>().size();
    size_t listeners = 0, commonListeners = 0;

    /// What stands on the board listens only while it is shown, and each board has other things: they are left out.
    Running() {
        SceneObject* board = GameManager::Instance()->roadMeshGenerate->GetLevelTransform();
        board->SetActive(false);
        listeners = GameFramework::MsgDispatcher::ListenerCount();
        commonListeners = CommonGameModule::CommonMsgDispatcher::ListenerCount();
        board->SetActive(true);
    }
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
    Running first, last;
    bool hitSomebody = false;
    for (int level = 1; level <= 30; ++level) {
        SCOPED_TRACE("level " + ToText(level));
        const bool begun = player.WaitToPlay();
        if (!begun) player.Shot("parking-stuck");
        ASSERT_TRUE(begun) << player.Errors();
        EXPECT_EQ(player.Levels().GetlevelID(), level);
        player.Wait(1.5f);
        const Running now;
        if (level == 3) first = last = now;
        printf("level %d: %d cars, %zu tweens, %zu waits, %zu windows, %zu + %zu listeners\n", level,
               player.Game().TotalCars(), now.tweens, now.waits, now.windows, now.listeners, now.commonListeners);
        EXPECT_EQ(now.cars, size_t(player.Game().TotalCars())) << "cars of another board stand there";
        if (level > 3) {
            EXPECT_LE(now.tweens, first.tweens + 1);
            EXPECT_LE(now.waits, first.waits + 2) << "they pile up";
        }
        const bool withKey = level % 10 == 0;
        EXPECT_EQ(CollectKeyControl::I().IsCollecting(), withKey);
        if (level > 3) {
            EXPECT_EQ(now.listeners, first.listeners + 2 * withKey)
                << "the window of the keys waits for their cars, and for one that flies to it";
            EXPECT_LE(now.commonListeners, last.commonListeners)
                << "whoever waits for a level stops when it is reached";
        }
        last = now;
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

/// The boards of all later levels, with their people, barriers and limits, can be won by hand.
TEST(ParkingRoad, EveryLevelIsWon) {
    Player player({360, 640});
    player.frameSeconds = 1 / 25.f;  // a slow phone
    ASSERT_TRUE(player.OpenGame());
    std::string lost;
    for (const auto& [level, row] : ConfigMgr::Instance().dicLevel) {
        if (level <= 30) continue;
        int cars = 0;
        bool won = false, bumped = true;
        // Which cars stand only a hit or two is drawn anew each time; a hasty hand may need another try for them.
        for (int tries = 0; tries < 3 && !won && bumped; ++tries) {
            GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
            ASSERT_TRUE(player.WaitToPlay()) << level;
            cars = player.Game().TotalCars();
            won = player.PlayLevel();
            bumped = player.Lost() && player.Game().ChallengeFailReason == ChallengeFialReason::OutLimitCount;
        }
        if (won) continue;
        lost += Format(" {0} ({1} of {2} cars left, {3} steps, {4} seconds{5})", level, player.Game().TotalCars(), cars,
                       player.Game().limits.Steps(), player.Game().limits.Seconds(),
                       player.Lost() ? ", " + EnumName(player.Game().ChallengeFailReason) : "");
        player.Shot("parking-stuck-" + ToText(level));
    }
    EXPECT_EQ(lost, "");
}

/// What a level leaves behind would be seen here: listeners, timers and things all take memory.
TEST(ParkingRoad, ReplaysLeaveNothingBehind) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const auto replay = [&](int times) {
        for (int i = 0; i < times; ++i) {
            ASSERT_TRUE(player.WaitToPlay());
            ASSERT_TRUE(player.DragNext(true));
            player.Wait(1);
            player.Levels().ReplayLevel(true);
            player.Wait(1);
        }
    };
    replay(10);
    const size_t before = mallinfo2().uordblks;
    replay(60);
    const auto each = ptrdiff_t(mallinfo2().uordblks - before) / 60;
    EXPECT_LT(each, 2000) << "bytes; the log grows by a few hundred";
}

}  // namespace
}  // namespace Proj_Tavik
