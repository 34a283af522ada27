// What hasty fingers do: the board is left, won or asked again in the middle of things.
#include "common/statistics/GameStatistics.h"
#include "engine/canvas/Button.h"
#include "engine/world/BoxCollider.h"
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/seasons/ActControl.h"
#include "tests/play/parking/CityVisitor.h"

#include <gtest/gtest.h>
#include <random>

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

/// Cars drive before the level has shown what is due: a board that is over by then has its result all the same. Without
/// it the street would stand there for ever, with nothing to tap.
TEST(ParkingHaste, ABoardMayBeOverAtOnce) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    for (const char* result : {"tavik_GameComplete_01UI", "GameLevelFailUI"}) {
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {5});
        ASSERT_TRUE(player.WaitUntil([&] { return player.CanPlay(); }));
        if (result == std::string_view("GameLevelFailUI"))
            player.Game().Fail(ChallengeFialReason::HitNPC);
        else
            player.Game().GameEnd();
        EXPECT_TRUE(player.WaitFor(result, 5));
    }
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

/// A window that opens while an item takes a car away holds the board all the same: behind it, seconds ran off.
TEST(ParkingHaste, ACarThatGoesBehindAWindowDoesNotWakeTheBoard) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(5));
    const int cars = player.Game().TotalCars();
    player.Game().SetUsingItem(true, ItemType::RemoveCar);
    player.TapAt(Player::OnScreen(player.Game().Cars().front()->Owner()->Position() + Vec3(0, 0.5f, 0)));
    UIModuleHelp::Open("RoadTripUI");
    ASSERT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() < cars; }, 3));
    EXPECT_TRUE(player.Game().IsPause());
    ASSERT_TRUE(player.TapWhenReady("btnClose", 5));
    EXPECT_TRUE(player.PlayLevel());
}

/// A car that still flies after an accident says nothing on the next board.
TEST(ParkingHaste, AnAccidentEndsWithItsBoard) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    const auto go = [&](int level) {
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        player.Wait(1);
        return player.WaitToPlay();
    };
    int level = 10;
    do ASSERT_TRUE(go(++level));
    while (!Scenes::FindComponent<NPCControl>() && level < 40);
    for (int i = 0; i < 300 && !player.Game().IsPause(); ++i) {
        player.DragNext(false);
        player.Wait(0.1f);
    }
    ASSERT_TRUE(player.Game().IsPause()) << "nobody was hit in level " << level;
    ASSERT_TRUE(go(1));
    player.Wait(2);
    EXPECT_TRUE(player.CanPlay());
    EXPECT_TRUE(player.PlayLevel());
}

/// Whoever goes elsewhere gets there, whatever still happens on the board that he has left. Its result would close the
/// windows on his way, and the level that could show it isn't played any more.
TEST(ParkingHaste, ABoardThatWasLeftHasNoResult) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame());
    const std::pair<const char*, const char*> ways[] = {{"btn_Travel", "CarTravelUI"}, {"btn_city", "MainUI"}};
    const std::pair<const char*, std::function<void()>> happens[] = {
        {"somebody was hit", [&] { player.Game().HitNPCFail(); }},
        {"no step is left", [&] { player.Game().Fail(ChallengeFialReason::OutStep); }},
        {"the last car leaves", [&] {
             player.Game().ContinueGame(false);
             while (player.Game().TotalCars() > 0) player.Game().UnRegisterCar(*player.Game().Cars().front());
         }}};
    for (const auto& [button, place] : ways) {
        for (const auto& [what, happen] : happens) {
            SCOPED_TRACE(Format("{0}, {1}", button, what));
            ASSERT_TRUE(player.Board(44) && player.TapWhenReady(button));
            happen();
            player.Wait(3);
            EXPECT_TRUE(player.Sees(place));
            if (player.IsInCity()) ASSERT_TRUE(player.LeaveCity());
            player.TapIfSeen("btn_cancel");
            ASSERT_TRUE(player.WaitToPlay());
            EXPECT_EQ(player.Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
        }
    }
    EXPECT_EQ(player.Errors(), "");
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

/// A window that was tapped just before the last move comes up while its car still drives: it can be closed, and the
/// level is decided after that.
TEST(ParkingHaste, AWindowOverTheLastMoveCanBeClosed) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(5));
    player.Game().limits.Begin({}, 1, 0);
    ASSERT_TRUE(player.DragNext(false));
    ASSERT_EQ(player.Game().limits.Steps(), 0);
    UIModuleHelp::Open("RoadTripUI");
    player.Wait(1);
    EXPECT_FALSE(player.Lost());
    ASSERT_TRUE(player.TapWhenReady("btnClose", 5));
    EXPECT_TRUE(player.WaitUntil([&] { return player.Lost(); }, 10));
}

/// On a slow phone two taps may open two windows. The level had gone on behind the second one.
TEST(ParkingHaste, TheLevelWaitsForBothWindows) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(50));
    for (const bool pausesFirst : {true, false}) {
        SCOPED_TRACE(pausesFirst);
        if (pausesFirst) player.Game().PauseGameShowPauseUI();
        UIModuleHelp::Open("RoadTripUI");
        if (!pausesFirst) player.Game().PauseGameShowPauseUI();
        player.Wait(1);
        ASSERT_TRUE(player.TapWhenReady(pausesFirst ? "btnClose" : "btn_continue", 5));
        player.Wait(0.5f);
        EXPECT_TRUE(player.Game().IsPause());
        ASSERT_TRUE(player.TapWhenReady(pausesFirst ? "btn_continue" : "btnClose", 5));
        EXPECT_TRUE(player.WaitToPlay());
        EXPECT_EQ(Clock::I().timeScale, 1);
    }
}

/// Whoever closes a window while a slow phone still loads what he has opened from it is back on the board. The second
/// one had come over a level that went on.
TEST(ParkingHaste, AWindowTakesAlongWhatItOpened) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(50));
    for (const auto& [entry, more, close, second] :
         {std::tuple("btn_pause", "btn_Setting", "btn_continue", "GameSettingNewUI"),
          {"btn_challenge", "btn_add_strength", "btn_close", "GetMoreLivesUI"}}) {
        SCOPED_TRACE(second);
        ASSERT_TRUE(player.TapWhenReady(entry) && player.WaitFor(more));
        player.Wait(1);
        player.Find(more)->Get<Button>()->Click();
        ASSERT_TRUE(player.Sees(second));
        player.Find(close)->Get<Button>()->Click();
        player.Wait(1);
        EXPECT_FALSE(player.Sees(second));
        EXPECT_TRUE(player.CanPlay());
    }
}

/// A window holds the board from the tap on, and lets it go also where it is closed before a slow phone has loaded it.
TEST(ParkingHaste, AWindowHoldsTheBoardWhileItLoads) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(56));
    for (const char* entry : {"btn_pause", "btn_skinMall", "btn_challenge", "btn_rank"}) {
        SCOPED_TRACE(entry);
        ASSERT_TRUE(player.WaitFor(entry));
        const std::vector<std::string> before = UIModule::I().UIList().Keys();
        player.Find(entry)->Get<Button>()->Click();
        EXPECT_TRUE(player.Game().IsPause());
        for (const std::string& window : UIModule::I().UIList().Keys())
            if (std::find(before.begin(), before.end(), window) == before.end()) UIModuleHelp::Close(window);
        player.Wait(0.1f);
        EXPECT_TRUE(player.CanPlay() && player.Find(entry));
        EXPECT_EQ(Clock::I().timeScale, 1);
    }
}

TEST(ParkingHaste, OfTwoQuickTapsTheFirstCounts) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.Board(56));
    const char* const entries[] = {"btn_pause", "btn_skinMall", "btn_challenge", "btn_rank", "btn_dailyTasknew"};
    for (const char* first : entries) {
        for (const char* second : {"btn_city", "btn_Travel", "btn_pause", "btn_skinMall"}) {
            SCOPED_TRACE(Format("{0}, {1}", first, second));
            const size_t before = UIModule::I().UIList().Count();
            ASSERT_TRUE(player.WaitFor(first) && player.WaitFor(second));
            player.Wait(0.6f);
            for (const Vec2 at : {*player.PointOf(*player.Find(first)), *player.PointOf(*player.Find(second))}) {
                Input::Feed({0, TouchPhase::Began, at, {}});
                player.Step();
                Input::Feed({0, TouchPhase::Ended, at, {}});
                player.Step();
            }
            player.Wait(1);
            ASSERT_EQ(UIModule::I().UIList().Count(), before + 1);
            ASSERT_EQ(player.Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
            UIModule::I().CloseForName(UIModule::I().UIList().Keys().back());
            ASSERT_TRUE(player.WaitToPlay());
        }
    }
}

/// Whoever has left the app for a moment doesn't play, though a UFO may have done its work meanwhile: it was counted.
TEST(ParkingHaste, WhatEndsWhileHeIsAwayDoesNotCountAsPlay) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(5));
    auto& app = GameFramework::GameFrameWorkMono::Instance();
    app.OnAppFocus(false);
    { const CommonGameModule::BoardHold hold; }
    EXPECT_TRUE(GameFrameEntry::IsPauseGame());
    app.OnAppFocus(true);
    EXPECT_FALSE(GameFrameEntry::IsPauseGame());
    // What the level has paused goes on all the same where an advertisement has given back time meanwhile.
    {
        const CommonGameModule::BoardHold hold;
        GameManager::StopTime();
        Clock::I().timeScale = 1;
    }
    EXPECT_FALSE(GameFrameEntry::IsPauseGame());
}

/// From the first moment on, too: cars drive before the level has shown what is due.
TEST(ParkingHaste, ALevelCanBeBegunAnewAtOnce) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(5));
    const int cars = player.Game().TotalCars();
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {5});
    ASSERT_TRUE(player.WaitUntil([&] { return player.CanPlay(); }));
    player.Game().UnRegisterCar(*player.Game().Cars().front());
    player.Find("restart")->Get<Button>()->Click();
    EXPECT_TRUE(player.Game().IsPause()) << "a car that was just leaving wins nothing";
    player.Wait(3);
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_EQ(player.Game().TotalCars(), cars);
}

/// The garage may open over the map of the journey. Once it had closed, the board that was left lived on below the map:
/// a tap there took a car away, and the item that was paid for it was gone.
TEST(ParkingHaste, ABoardThatWasLeftStaysStill) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(44));
    for (const char* entry : {"btn_skinMall", "btn_Travel"}) player.Find(entry)->Get<Button>()->Click();
    player.Wait(2);
    ASSERT_TRUE(player.Sees("SkinMall_NewUI") && player.Sees("CarTravelUI"));
    UIModuleHelp::Close("SkinMall_NewUI");
    player.Wait(1);
    EXPECT_FALSE(player.CanPlay());
    ASSERT_TRUE(player.TapWhenReady("btn_cancel", 5));
    EXPECT_TRUE(player.WaitToPlay());
}

/// The video that skips a level may end as the clouds close over the street: the level is skipped, and the city lets
/// him go home.
TEST(ParkingHaste, ALevelIsSkippedOnTheWayToTheCity) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame() && player.Board(44) && player.TapWhenReady("btn_city"));
    Levels().SkipLevel(44);
    ASSERT_TRUE(player.WaitUntil([] { return CityVisitor::IsInCity() && CityVisitor::CloudsRest(); }, 10));
    EXPECT_TRUE(player.LeaveCity() && player.WaitToPlay());
    EXPECT_EQ(Levels().GetlevelID(), 45);
}

/// The last car may leave the board behind such a window: the level is won once that has closed.
TEST(ParkingHaste, ABoardMayEmptyBehindAWindow) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.Board(50));
    while (player.Game().TotalCars() > 1) player.Game().UnRegisterCar(*player.Game().Cars().front());
    ASSERT_TRUE(player.DragNext(false));
    player.Wait(0.5f);  // it has come to the road, and drives on by itself
    UIModuleHelp::Open("RoadTripUI");
    ASSERT_TRUE(player.WaitUntil([&] { return player.Game().TotalCars() == 0; }));
    ASSERT_TRUE(player.Sees("RoadTripUI") && player.TapWhenReady("btnClose", 5));
    EXPECT_TRUE(player.GoOn());
}

/// Cars that stand lie side by side, in the size of their kind.
std::string FaultOnTheBoard(const std::vector<Ref<PlayerControl>>& cars) {
    const auto half = [](const PlayerControl& car) {
        return car.Horizontal ? Vec2(car.CarHalfLenth(), car.CarHalfWidth())
                              : Vec2(car.CarHalfWidth(), car.CarHalfLenth());
    };
    // Others may drive over the place of a car that is just being lifted away.
    const auto stands = [](const Ref<PlayerControl>& car) {
        return car && !car->InMotion() && car->Owner()->Get<BoxCollider>()->Enabled();
    };
    for (size_t i = 0; i < cars.size(); ++i)
        for (size_t k = 0; k < i; ++k) {
            if (!stands(cars[i]) || !stands(cars[k])) continue;
            const Vec3 apart = cars[i]->Owner()->Position() - cars[k]->Owner()->Position();
            const Vec2 least = half(*cars[i]) + half(*cars[k]);
            constexpr float tolerance = 0.45f;  // corners that meet between two frames overlap a little
            if (std::abs(apart.x) < least.x - tolerance && std::abs(apart.z) < least.y - tolerance)
                return Format("cars {0} and {1} stand in each other", cars[k]->carId, cars[i]->carId);
        }
    return {};
}

/// An hour of wild taps and drags: whatever they open, break off or begin again, a level can be played afterwards.
TEST(ParkingHaste, WildFingers) {
    CityVisitor player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    std::mt19937 dice(3);
    const auto random = [&](int below) { return int(dice() % uint32_t(below)); };
    const char* const buttons[] = {"restart",       "btn_pause",     "btn_continue",      "btn_tryAgain",
                                   "btn_revive",    "btn_skipLevel", "btn_levelAdd_step", "btn_levelAdd_time",
                                   "btn_RemoveCar", "btn_tips",      "btn_continue01",    "btn_next"};
    const char* const videos[] = {"watched", "watched", "closed", "failed"};
    for (int round = 0; round < 120; ++round) {
        SCOPED_TRACE(round);
        ASSERT_TRUE(player.LeaveCity());
        const int level = 1 + random(130);
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        for (int i = 0; i < 60; ++i) {
            player.Wait(0.05f * float(random(12)));
            switch (random(10)) {
                case 0: player.TapAt(Vec2(float(random(360)), float(random(560)))); break;
                case 1:
                case 2:
                    player.NextVideo(videos[random(4)]);
                    player.TapIfSeen(buttons[random(12)]);
                    break;
                case 3: player.DragNext(false); break;
                default:
                    if (player.IsInCity() || player.Game().Cars().empty()) break;
                    if (auto& car = player.Game().Cars()[size_t(random(player.Game().TotalCars()))])
                        player.Drag(*car, random(2) * 2 - 1);
            }
            const std::string fault = FaultOnTheBoard(player.Game().Cars());
            if (!fault.empty()) player.Shot("parking-stuck");
            ASSERT_EQ(fault, "") << "level " << level << ", step " << i;
        }
        const bool plays = player.WaitUntil(
            [&] {
                player.Decline();
                player.LeaveCity();
                for (const char* button :
                     {"btn_continue", "btn_continue01", "btn_next", "btnNext", "btn_tryAgain", "btn_cancel", "btn_Con",
                      "btnClose", "btn_close", "btn_Close", "Btn_Close", "btnBack", "Btn_Ok", "Btn_GetNew"})
                    player.TapIfSeen(button);
                return player.CanPlay();
            },
            30);
        if (!plays) player.Shot("parking-stuck");
        ASSERT_TRUE(plays) << "level " << level;
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Whoever opens everything and taps whatever can be tapped, at times twice, and is interrupted now and then, can play
/// afterwards, and has what he won less what he spent.
TEST(ParkingHaste, WildFingersInWindows) {
    using GameFramework::MsgDispatcher, CommonGameModule::StatisticId;
    using Statistics = CommonGameModule::GameStatisticsExpansion;
    CityVisitor player({360, 640});
    player.frameSeconds = 1 / 30.f;
    ASSERT_TRUE(player.OpenGame());
    std::mt19937 dice(7);
    const auto random = [&](int below) { return int(dice() % uint32_t(below)); };
    const char* const entries[] = {"btn_skinMall", "btn_luckyDraw", "btnCircusAct", "btn_dailyTasknew",
                                   "btn_RoadTrip", "btn_rank",      "btn_challenge"};
    const char* const videos[] = {"watched", "watched", "closed", "failed"};
    std::string taps;
    const auto tapAnything = [&] {
        std::vector<std::pair<std::string, Vec2>> seen;
        for (const Button* button : Scenes::FindComponents<Button>()) {
            const std::string& name = button->Owner()->Name();
            if (name == "btn_home" || name == "btn_city") continue;
            if (const auto point = player.PointOf(*button->Owner())) seen.emplace_back(name, *point);
        }
        if (seen.empty()) return;
        const auto& [name, point] = seen[size_t(random(int(seen.size())))];
        taps += " " + name;
        for (int times = random(3) == 0 ? 2 : 1; times > 0; --times) player.TapAt(point);
    };
    const auto winByAccident = [&] {
        for (int frame = 0; frame < 20; ++frame)
            if (player.Step(); !player.CanPlay()) return;
        while (player.Game().TotalCars() > 0) player.Game().UnRegisterCar(*player.Game().Cars().front());
    };
    for (int round = 0; round < 30; ++round) {
        SCOPED_TRACE(round);
        if (round % 4 == 3)
            ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << taps;
        else if (round % 4 == 1 && player.Levels().GetCurrentGameMode() == Tavik_MineGameModel::LevelModel)
            MsgDispatcher::SendMessage(Msg::Selectlevel, {10 * (1 + random(13)) - random(2)});
        ActControl::I().AddRoadTripScore(random(30));
        taps.clear();
        for (int i = 0; i < 40; ++i) {
            player.NextVideo(videos[random(4)]);
            if (random(5) != 0 || !player.TapIfSeen(entries[random(int(std::size(entries)))])) tapAnything();
            ASSERT_TRUE(GameManager::Instance()) << "nobody meant to leave:" << taps;
            if (random(12) == 0) winByAccident();
            if (random(15) == 0) player.PressBack();
            player.Wait(0.04f * float(random(25)));
        }
        ASSERT_TRUE(player.WaitUntil(
            [&] {
                player.Decline();
                player.LeaveCity();
                if (player.Find("Odds")) player.TapAt({180, 20});
                for (const char* button : {"btn_continue", "btn_continue01", "btn_next", "btnNext", "btn_tryAgain",
                                           "btn_cancel", "btn_Con", "btnClose", "btn_close", "btn_Close", "Btn_Close",
                                           "btnBack", "btnGood", "Btn_GetNew", "CloseBtn", "btnAccept"})
                    player.TapIfSeen(button);
                return player.CanPlay();
            },
            40))
            << taps << player.Shot("parking-stuck");
        const auto coins = [](int event) { return Statistics::EventCount(event, 1001); };
        EXPECT_EQ(coins(StatisticId::ItemsGained) - coins(StatisticId::ItemsSpent), CityVisitor::Gold()) << taps;
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Left for the menu or killed at any moment, the game opens again and has kept what was won.
TEST(ParkingHaste, LeftAtAnyMoment) {
    Player player({360, 640});
    ASSERT_TRUE(player.Started());
    std::mt19937 dice(5);
    const auto random = [&](int below) { return int(dice() % uint32_t(below)); };
    int reached = 1;
    for (int round = 0; round < 40; ++round) {
        SCOPED_TRACE(round);
        ASSERT_TRUE(player.TapWhenReady("Parking")) << player.Errors();
        player.Wait(0.05f * float(random(60)));  // also while it loads
        for (int i = random(80); i > 0 && GameManager::Instance(); --i) {
            if (!player.DragNext(true)) player.TapOnward();
            player.Wait(0.1f * float(random(6)));
        }
        if (GameManager::Instance()) {
            EXPECT_GE(player.Levels().GetlevelID(), reached);
            reached = player.Levels().GetlevelID();
        }
        if (random(3) == 0) {
            ASSERT_TRUE(player.KillAndRestart());
        } else {
            bool leaves = false;
            ASSERT_TRUE(player.WaitUntil([&] {
                player.TapOnward();
                // Again, where the level was won under the finger.
                if (const auto* home = player.Find("btn_home"); home && player.PointOf(*home)) {
                    reached = std::max(reached, player.Levels().GetlevelID());
                    leaves = player.Tap("btn_home");
                }
                return leaves && !GameManager::Instance();
            }));
        }
    }
    EXPECT_GT(reached, 3);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
