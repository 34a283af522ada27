// What stands and drives on the street, each by itself.
#include "common/statistics/GameStatistics.h"
#include "engine/canvas/Graphic.h"
#include "engine/world/BoxCollider.h"
#include "framework/tools/CLog.h"
#include "games/parking/street/GateControl.h"
#include "games/parking/street/LevelLoader.h"
#include "games/parking/street/RoadMeshGenerate.h"
#include "games/parking/street/SceneEffLoader.h"
#include "games/parking/street/StreetParts.h"
#include "games/parking/street/UpDownObstacle.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using CommonGameModule::GameStatisticsExpansion;
using GameFramework::MsgDispatcher;

constexpr Vec3 Meadow{40, 0.2f, 40};  // far from all roads

// --- cars ---

/// Who turns back while the curtain falls isn't left in the dark.
TEST(ParkingStreetRules, ABoardThatIsAskedForTwiceIsSeen) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    MsgDispatcher::SendMessage(Msg::Selectlevel, {2});
    player.Wait(0.3f);
    EXPECT_TRUE(player.Levels().levelLoader->levelLoading());
    ASSERT_TRUE(player.Board(1));
    EXPECT_FALSE(player.Levels().levelLoader->levelLoading());
    EXPECT_EQ(player.Find("switchBg")->Get<Graphic>()->color.a, 0);
}

/// Both had one hit left: that is one loss.
TEST(ParkingStreetRules, TwoCarsWithoutHitsLoseOnce) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(2));
    int lost = 0;
    const Delegate<const Args&> count([&lost] { ++lost; });
    MsgDispatcher::AddEventListener(Msg::LevelFail, count);
    for (const auto& car : player.Game().Cars()) car->SetCollisionLimitCar(1);
    player.Drag(*player.Game().Cars()[0], 1);
    player.Wait(1);
    MsgDispatcher::RemoveEventListener(Msg::LevelFail, count);
    EXPECT_EQ(lost, 1);
    EXPECT_GT(GameStatisticsExpansion::EventCount(Stat::ImpactCar), 0);
    EXPECT_EQ(GameStatisticsExpansion::EventCount(Stat::ImpactObstacle), 0) << "no wall was hit";
    EXPECT_EQ(player.Game().ChallengeFailReason, ChallengeFialReason::OutLimitCount);
}

/// An item takes away a car that drives: it stops for that, and nobody's finger moves it any more.
TEST(ParkingStreetRules, ACarThatIsLiftedDrivesNoMore) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(5));
    const auto next = ExitSearch().Find(player.Game());
    ASSERT_TRUE(next);
    const int cars = player.Game().TotalCars();
    next.car->On_SwipeStart();
    next.car->On_Swipe(next.direction);
    player.Step(4);
    next.car->On_SwipeStart();
    next.car->OnShortCar();
    const Vec3 place = next.car->Owner()->Position();
    next.car->On_Swipe(next.direction);
    player.Wait(0.6f);
    EXPECT_EQ(next.car->Owner()->Position(), place);
    EXPECT_TRUE(next.car->InMotion()) << "the level isn't lost while it goes";
    player.Wait(0.6f);
    EXPECT_EQ(player.Game().TotalCars(), cars - 1);
}

/// Hidden for a moment, as after a loss, a car that drove stands there without its trail.
TEST(ParkingStreetRules, AHiddenBoardComesToRest) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(5));
    const auto next = ExitSearch().Find(player.Game());
    ASSERT_TRUE(next);
    next.car->On_SwipeStart();
    next.car->On_Swipe(next.direction);
    player.Step(6);
    const SceneObject& trails = *next.car->sceneEffLoader->Owner();
    ASSERT_GT(trails.ChildCount(), 0);
    EXPECT_TRUE(trails.Child(0)->Active());
    SceneObject* board = player.Game().roadMeshGenerate->GetLevelTransform();
    board->SetActive(false);
    board->SetActive(true);
    EXPECT_FALSE(next.car->InMotion());
    EXPECT_FALSE(trails.Child(0)->Active());
}

/// The board is built anew behind the curtain and drops in when that opens: each car falls once.
TEST(ParkingStreetRules, AfterARestartCarsFallOnce) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    ASSERT_TRUE(player.Tap("restart"));
    const SceneObject* board = player.Game().roadMeshGenerate->GetLevelTransform();
    ASSERT_FALSE(board->Active());
    ASSERT_TRUE(player.WaitUntil([&] { return board->Active(); }, 4));
    const auto& cars = player.Game().Cars();
    std::vector<float> heights(cars.size(), 100);
    for (int frame = 0; frame < 60; ++frame, player.Step())
        for (size_t i = 0; i < cars.size(); ++i) {
            const float before = std::exchange(heights[i], cars[i]->carModel->LocalPosition().y);
            ASSERT_LE(heights[i], before) << "car " << i << ", frame " << frame;
        }
    for (float height : heights) EXPECT_EQ(height, 0);
}

/// The road stays full: the car looks nine times and then drives on all the same.
TEST(ParkingStreetRules, ACarWaitsAtTheRoadForASecond) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    const auto next = ExitSearch().Find(player.Game());
    ASSERT_TRUE(next);
    PlayerControl& car = *next.car;
    PlayerControl& other = *player.Game().Cars().back();
    ASSERT_NE(&car, &other);
    // On the road, a little aside of where it comes out: only a look along the road finds it.
    const Vec3 way = next.Way(), left(-way.z, 0, way.x);
    car.On_SwipeStart();
    car.On_Swipe(next.direction);
    CLog::SetIsShowLog(true);
    LogCapture log;
    ASSERT_TRUE(player.WaitUntil(
        [&] {
            other.Owner()->SetPosition(car.Owner()->Position() + way * (car.CarHalfLenth() + 1) + left * 3);
            return log.Has("OnLeftCenterArea:");
        },
        3));
    player.Wait(0.7f);
    EXPECT_FALSE(car.IsSwipe);
    EXPECT_TRUE(car.InMotion());
    ASSERT_TRUE(player.WaitUntil([&] { return car.FollowsPath(); }, 1));
    EXPECT_EQ(log.Count("OnLeftCenterArea:"), 9);
    CLog::SetIsShowLog(false);
}

/// A car that turned in may have come to stand in another one: the rear one lets it go, and both leave.
TEST(ParkingStreetRules, NobodyDrivesToTheGateInAnotherCar) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(20));
    const int cars = player.Game().TotalCars();
    const auto next = ExitSearch().Find(player.Game());
    ASSERT_TRUE(next);
    PlayerControl& car = *next.car;
    PlayerControl& other = *player.Game().Cars()[&car == player.Game().Cars()[0].Get()];
    player.Drag(car, next.direction);
    ASSERT_TRUE(player.WaitUntil([&] { return car.FollowsPath(); }, 3));
    player.Wait(0.5f);
    other.Owner()->SetPosition(car.Owner()->Position() - car.Owner()->Forward());
    other.Owner()->SetRotation(car.Owner()->Rotation());
    PlayerSwitchAStarCollider::SwitchToPathFollowing(other);
    player.Wait(0.5f);
    ASSERT_TRUE(car.FollowsPath());
    EXPECT_GT(Distance(car.Owner()->Position(), other.Owner()->Position()), car.CarHalfLenth() + other.CarHalfLenth());
    EXPECT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() == cars - 2; }, 10));
}

/// The phone hangs just as it drives through the gate: it counts for the player's tasks like any other.
TEST(ParkingStreetRules, ACarThatPassesTheGateUnseenCounts) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(5));
    const auto next = ExitSearch().Find(player.Game());
    ASSERT_TRUE(next);
    const int cars = player.Game().TotalCars();
    const SceneObject& end = *Scenes::FindComponent<GateEndPoint>()->Owner();
    const auto left = [] { return GameStatisticsExpansion::EventCount(Stat::CarOut); };
    player.Drag(*next.car, next.direction);
    ASSERT_TRUE(player.WaitUntil(
        [&] { return next.car->FollowsPath() && next.car->Owner()->Position().z > end.Position().z - 5; }, 10));
    player.frameSeconds = 0.6f;
    player.Step(1);
    player.frameSeconds = 1 / 60.f;
    player.Step(2);
    ASSERT_GT(next.car->Owner()->Position().z, end.Position().z + 2);
    ASSERT_EQ(left(), 0) << "it was seen: nothing is shown here";
    ASSERT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() < cars; }, 5));
    EXPECT_EQ(left(), 1);
}

// --- things ---

TEST(ParkingStreetRules, ABarrierNeverRisesUnderACar) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    SceneObject* post = SceneObject::Make("Post");
    post->SetPosition(Meadow);
    auto* barrier = post->Add<UpDownObstacle>();
    SceneObject& car = *player.Game().Cars()[0]->Owner();
    const Vec3 place = car.Position();
    const auto sunk = [&] { return Meadow.y - post->Position().y; };
    const auto turn = [&](bool down) {
        barrier->UpDownTween(down);
        player.Wait(1.1f);
        return sunk();
    };
    EXPECT_FLOAT_EQ(turn(true), 1.2f);
    car.SetPosition(Meadow);
    EXPECT_FLOAT_EQ(turn(false), 1.2f);
    EXPECT_FLOAT_EQ(turn(true), 1.2f);
    car.SetPosition(place);
    EXPECT_NEAR(turn(false), 0, 0.001f);

    // One that drives over it holds it half-way, and the others go on with their turns.
    turn(true);
    barrier->UpDownTween(false);
    player.Wait(0.3f);
    EXPECT_TRUE(player.Game().isTween);
    car.SetPosition(Meadow);
    player.Wait(1);
    EXPECT_GT(sunk(), 0.2f);
    EXPECT_LT(sunk(), 1);
    EXPECT_FALSE(player.Game().isTween);
}

TEST(ParkingStreetRules, TheGateStaysOpenWhileCarsFollow) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    auto* gate = Scenes::FindComponent<GateControl>();
    const auto arrive = [&] { gate->OnBoxEnter(*player.Game().Cars()[0]->boxCollider); };
    const auto isOpen = [&] { return gate->greenLamp->ActiveSelf(); };
    arrive();
    player.Wait(1.5f);
    arrive();
    player.Wait(1.9f);
    EXPECT_TRUE(isOpen());
    player.Wait(0.2f);
    EXPECT_FALSE(isOpen());
    player.Game().PauseGame();
    arrive();
    EXPECT_FALSE(isOpen()) << "while the level stands still";
}

// --- people ---

TEST(ParkingStreetRules, PeopleWalkToAndFro) {
    const Vec2 a(1, 1), b(2, 1), c(2, 2), d(3, 2);
    EXPECT_EQ(NPCControl::Loop({a}), (std::vector{a}));
    EXPECT_EQ(NPCControl::Loop({a, b}), (std::vector{a, b}));
    EXPECT_EQ(NPCControl::Loop({a, b, c, d}), (std::vector{a, b, c, d, c, b}));
}

TEST(ParkingStreetRules, SomebodyWaitsForACarInFrontOfHim) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    auto* person = SceneObject::Make("Person")->Add<NPCControl>();
    person->aims = {{Meadow.x, Meadow.z}, {Meadow.x + 9, Meadow.z}};
    person->StartUp();
    const auto walked = [&](float seconds) {
        const Vec3 before = person->Owner()->Position();
        player.Wait(seconds);
        return (person->Owner()->Position() - before).Length();
    };
    EXPECT_NEAR(walked(1), NPCControl::WalkSpeed, 0.1f);
    PlayerControl& car = *player.Game().Cars()[0];
    const float half = car.Horizontal ? car.CarHalfLenth() : car.CarHalfWidth();
    const Vec3 home = car.Owner()->Position();
    car.Owner()->SetPosition(person->Owner()->Position() + Vec3(half + 0.4f, 0, 0));
    EXPECT_LT(walked(1), 0.1f);
    car.Owner()->SetPosition(home);
    EXPECT_GT(walked(1), 1);
    car.Owner()->SetPosition(person->Owner()->Position() + Vec3(half + 1.2f, 0, 0));
    player.frameSeconds = 2;
    EXPECT_LT(walked(2), 1.2f) << "the phone hangs, and he stands in the car";
    player.frameSeconds = 1 / 60.f;
    car.Owner()->SetPosition(home);
    person->AngerAndStop(nullptr);
    EXPECT_EQ(walked(1), 0);

    car.Owner()->SetPosition({Meadow.x, 0, Meadow.z});
    player.Step();
    person->ComeBack();
    EXPECT_NEAR(person->Owner()->Position().x, Meadow.x + 9, 0.1f) << "after an accident, where no car stands";
    person->StartUp();
    EXPECT_NEAR(person->Owner()->Position().x, Meadow.x, 0.1f) << "a level begins always alike";
}

}  // namespace
}  // namespace Proj_Tavik
