#include "engine/assets/Asset.h"
#include "engine/sound/Sound.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/StreetParts.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

TEST(Parking, FirstLevelIsWonByDrags) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(0.5f);
    player.Shot("parking-level1");
    EXPECT_TRUE(player.PlayLevel());
    player.Shot("parking-won");
    EXPECT_EQ(player.Errors(), "");
}

/// A slow finger drags, too: it is the first clear movement that counts, and no trembling.
TEST(Parking, ASlowFingerDrags) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    PlayerControl& car = *player.Game().Cars().front();
    const Vec2 from = Player::OnScreen(car.Owner()->Position() + Vec3(0, 0.5f, 0)),
               to = Player::OnScreen(car.Owner()->Position() + car.Owner()->Forward() * 2 + Vec3(0, 0.5f, 0));
    static_cast<PlayDriver&>(player).Drag(from, from + (to - from) * 0.02f, 0.3f);
    EXPECT_FALSE(car.InMotion());
    static_cast<PlayDriver&>(player).Drag(from, to, 2);
    EXPECT_TRUE(car.InMotion());
}

/// Two that drive toward each other neither pass through each other nor wait for ever.
TEST(Parking, CarsThatMeetComeToRest) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    const auto& cars = player.Game().Cars();
    // In one lane, nose to nose.
    for (size_t i = 0; i < 2; ++i) {
        cars[i]->Horizontal = false, cars[i]->MoveReverse = i == 1;
        cars[i]->OnCreate(*cars[i]->modelConfig);
        cars[i]->Owner()->SetPosition({4, 0.2f, i == 0 ? 4.8f : 10.2f});
        cars[i]->On_SwipeStart();
        cars[i]->On_Swipe(1);
    }
    player.Wait(4);
    for (size_t i = 0; i < 2; ++i) EXPECT_FALSE(cars[i]->InMotion()) << i;
    const float apart = cars[1]->Owner()->Position().z - cars[0]->Owner()->Position().z;
    EXPECT_NEAR(apart, cars[0]->CarHalfLenth() + cars[1]->CarHalfLenth(), 0.1f);
}

/// The phone hangs now and then while cars drive. They had passed the road unseen, and the level never ended.
TEST(Parking, NobodyIsLostInLongFrames) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.onFrame = [&, frame = 0]() mutable {
        ++frame;
        player.frameSeconds = frame % 50 == 0 ? 2 : frame % 20 == 0 ? 0.5f : 1 / 60.f;
    };
    for (int level = 1; level <= 8; ++level) {
        ASSERT_TRUE(player.WaitToPlay()) << level;
        ASSERT_TRUE(player.PlayLevel() && player.GoOn()) << level;
    }
}

/// One comes along the road, another turns in before it, nose toward it: neither waits for the other.
TEST(Parking, WhoTurnsInDoesntJamTheRoad) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    const auto& cars = player.Game().Cars();
    const Vec3 road = Scenes::Find("RoadLeft")->Position() + Vec3(1.5f, 0, 2);
    for (size_t i = 0; i < 2; ++i) {
        cars[i]->Owner()->SetPosition(road + (i == 0 ? Vec3() : Vec3(1.2f, 0, 2.4f)));
        cars[i]->Owner()->SetEuler({0, i == 0 ? 0.f : 216.f, 0});
        PlayerSwitchAStarCollider::SwitchToPathFollowing(*cars[i]);
    }
    const size_t all = cars.size();
    const double begun = Clock::I().time;
    EXPECT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() == int(all) - 2; }));
    EXPECT_LT(Clock::I().time - begun, 4);
}

/// A coach that comes out beside the gate leaves through it, though its middle is still nearer to the far road.
TEST(Parking, ACoachTakesTheRoadThatItReaches) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {12});
    player.Wait(2);
    ASSERT_TRUE(player.WaitToPlay());
    const Vec3 far = Scenes::Find("RoadFar")->Position();
    for (const auto& car : player.Game().Cars()) {
        if (car->CarHalfLenth() < 3) continue;
        car->Owner()->SetPosition({1.9f + car->CarHalfLenth(), far.y, far.z - 1});
        car->Owner()->SetEuler({0, 270, 0});
        car->moveDir = 1;
        PlayerSwitchAStarCollider::SwitchToPathFollowing(*car);
        EXPECT_TRUE(car->AIMove->Going());
        EXPECT_LT(car->AIMove->DistanceLeft(), 50);
        return;
    }
    FAIL() << "another level has coaches";
}

/// Cars that get out quickly one after the other sing a tone higher each.
TEST(Parking, ARunOfSuccessesRises) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    std::vector<float> tones;
    std::set<uint64_t> heard;
    for (int frame = 0; frame < 240; ++frame) {
        if (frame % 30 == 0) player.DragNext(true);
        player.Step();
        for (const auto* source : Scenes::FindComponents<SoundSource>())
            if (source->clip && source->clip->Name() == "out" && heard.insert(source->Id()).second)
                tones.push_back(source->pitch);
    }
    ASSERT_EQ(tones.size(), 3u);
    EXPECT_LT(tones[0], tones[1]);
    EXPECT_LT(tones[1], tones[2]);
}

/// The level that plays itself ends with an empty board.
TEST(Parking, ALevelPlaysItself) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Levels().mlevelDatamanager->data.currentid = 9;
    GameFramework::MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::RunningLevelModel});
    player.Levels().StartLevel();
    ASSERT_TRUE(player.WaitUntil(
        [&] { return player.Game().gameMode() == GameMode::RunningLevel && player.Game().TotalCars() > 5; }));
    EXPECT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() == 0; }, 60)) << player.Game().TotalCars();
}

}  // namespace
}  // namespace Proj_Tavik
