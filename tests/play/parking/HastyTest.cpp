// What hasty fingers do: the board is left, won or asked again in the middle of things.
#include "common/statistics/GameStatistics.h"
#include "framework/core/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// A board is won once, whoever asks again after that.
TEST(ParkingHaste, ABoardIsWonOnce) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    const auto won = [] {
        using CommonGameModule::GameStatisticsExpansion;
        return GameStatisticsExpansion::EventCount(CommonGameModule::StatisticId::LevelsToday);
    };
    ASSERT_TRUE(player.PlayLevel());
    EXPECT_EQ(won(), 1);
    player.Game().ContinueGame(true);
    player.Game().GameEnd();
    player.Game().Fail(ChallengeFialReason::OutTime);
    player.Wait(0.5f);
    EXPECT_EQ(won(), 1);
    ASSERT_TRUE(player.GoOn());
    EXPECT_EQ(player.Levels().GetlevelID(), 2);
}

/// Begun anew while an item takes a car away: all stand there again, as large as they were.
TEST(ParkingHaste, ACarThatShrinksComesBackInItsSize) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {5});
    player.Wait(2);
    ASSERT_TRUE(player.WaitToPlay());
    const size_t cars = player.Game().Cars().size();
    Ref<PlayerControl> car = player.Game().Cars().front();
    const Vec3 size = car->Owner()->LocalScale();
    player.Game().SetUsingItem(true, ItemType::RemoveCar);
    player.TapAt(Player::OnScreen(car->Owner()->Position() + Vec3(0, 0.5f, 0)));
    player.Wait(0.8f);
    ASSERT_LT(car->Owner()->LocalScale().x, size.x);
    player.Levels().ReplayLevel(true);
    player.Wait(2);
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_EQ(player.Game().Cars().size(), cars);
    EXPECT_TRUE(car->Owner()->Active());
    EXPECT_EQ(car->Owner()->LocalScale(), size);
}

/// A car that was only tapped stays where it is when the finger then strokes the ground.
TEST(ParkingHaste, ATappedCarDoesNotFollowTheFinger) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    const PlayerControl& car = *player.Game().Cars().front();
    const Vec2 place = Player::OnScreen(car.Owner()->Position() + Vec3(0, 0.5f, 0));
    player.TapAt(place);
    const Vec2 ground(20, 640), way = Player::OnScreen(car.Owner()->Position() + car.Owner()->Forward() * 3) - place;
    static_cast<PlayDriver&>(player).Drag(ground, ground + way, 0.2f);
    player.Wait(0.1f);
    EXPECT_FALSE(car.InMotion());
}

/// A challenge is seen from the same side when it is begun again.
TEST(ParkingHaste, AModeKeepsItsView) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Levels().CurrentID = 1;
    GameFramework::MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::ChallengeLevelModel});
    player.Levels().StartLevel();
    player.Wait(2);
    ASSERT_TRUE(player.WaitToPlay());
    const Vec3 view = player.Game().CamGo->LocalEuler();
    player.Levels().ReplayLevel(true);
    player.Wait(2);
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_EQ(player.Game().CamGo->LocalEuler(), view);
    player.Shot("parking-challenge");
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
