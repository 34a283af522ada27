#include <malloc.h>

#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/flow/LevelLoader.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/GameSceneBuilder.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/street/WaitCarPerson.h"
#include "tests/play/colourparking/Player.h"
#include "tests/support/Work.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

/// That part of the frames took at most so long.
double Part(std::vector<double> frames, double part) {
    std::sort(frames.begin(), frames.end());
    return frames[static_cast<size_t>(static_cast<double>(frames.size() - 1) * part)];
}

/// The car that the first one waits for, or one that makes room; when spots run out, the line is sorted.
void TapSomething(const Player& player) {
    const auto& line = player.Line().WaitingPersons();
    if (line.empty()) return;
    const int free = ParkingControl::Instance()->GetFreeParkingCount();
    PlayerControl *wanted = nullptr, *other = nullptr;
    for (const auto& car : player.Game().Cars()) {
        if ((car->where != PlayerControl::Where::Standing && car->where != PlayerControl::Where::Riding) ||
            !car->CheckWhetherMoveToRoad())
            continue;
        (car->carColorId == line.front()->colorId ? wanted : other) = car.Get();
    }
    if (free < 2 && player.Line().CheckUseSortCarColorProp()) return player.Line().SortCarColorProp(nullptr);
    PlayerControl* chosen = wanted ? wanted : other;
    if (!chosen || free < 1) return;
    chosen->On_SwipeStart();
    chosen->On_Swipe();
}

/// The belt of level 26 gets so many more long cars that 400 people come; played ten times as fast as usual.
TEST(ColourParkingSpeed, FourHundredPeopleAtTenTimesTheSpeed) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    LevelConfig& row = *ConfigMgr::Instance().dicLevel.Find(26);
    const int more = 32;
    row.ConveyorBeltCarCount = {more};
    row.ConveyorBelt_carColors[0].datas.clear();
    for (int i = 0; i < more; ++i) row.ConveyorBelt_carColors[0].datas.push_back(1 + i % 2);
    row.ConveyorBelt_carSizes[0].datas.assign(more, 3);
    ASSERT_TRUE(player.GoToLevel(26));
    EXPECT_GE(player.Line().TotalCount(), 400);
    Clock::I().timeScale = 10;
    std::vector<double> frames;
    for (int i = 0; i < 3000 && player.Game().TotalCars() > 0 && !player.Game().IsPause(); ++i) {
        if (i % 16 == 0 || ParkingControl::Instance()->GetFreeParkingCount() < 1) TapSomething(player);
        frames.push_back(Cost([&] { player.Step(); }));
        if (i % 50 == 0) ASSERT_EQ(Player::CompareSeats(), "") << "frame " << i;
    }
    Clock::I().timeScale = 1;
    std::printf("%zu frames, %d people left, 99%% within %.1f ms\n", frames.size(), player.Line().RemainingCount(),
                Part(frames, 0.99));
    EXPECT_LT(player.Line().RemainingCount(), 100);
    EXPECT_TRUE(Within(Part(frames, 0.99), 1000.0 / 60));
}

/// Without drawing, which is the graphics card's on a phone.
TEST(ColourParkingSpeed, EightDrivingCarsAndThirtyWaitingPeople) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ConfigMgr::Instance().settingConfig.waitCarPersonCount = 30;
    ASSERT_TRUE(player.GoToLevel(30));
    player.Game().isRunning = true;  // they need no spots
    std::vector<double> frames;
    size_t most = 0;
    for (int i = 0; i < 400; ++i) {
        size_t driving = 0;
        for (const auto& car : std::vector(player.Game().Cars())) {
            driving += car->where == PlayerControl::Where::ToExit;
            if (i % 4 != 0 || car->where != PlayerControl::Where::Standing || !car->CheckWhetherMoveToRoad()) continue;
            car->On_SwipeStart();
            car->On_Running();
        }
        most = std::max(most, driving);
        const double frame = Cost([&] { player.Step(); });
        if (driving >= 8 && player.Line().WaitingPersons().size() >= 30) frames.push_back(frame);
    }
    ASSERT_GT(frames.size(), 20u) << most << " drove at once";
    std::printf("%zu such frames: half within %.2f ms, 95%% within %.2f ms\n", frames.size(), Part(frames, 0.5),
                Part(frames, 0.95));
    EXPECT_TRUE(Within(Part(frames, 0.5), 4));
}

/// Played again and again, a level makes nothing new. What grows is the log, of which the driver keeps every line.
TEST(ColourParkingSpeed, AHundredReplays) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(26));
    const GameSceneBuilder& builder = *LevelControl::I().levelLoader->sceneBuilder;
    size_t bytes = 0;
    int made = 0;
    for (int replay = 0; replay < 100; ++replay) {
        if (replay == 10) bytes = mallinfo2().uordblks, made = builder.MadeCount();  // by then all pools are filled
        LevelControl::I().ReplayLevel();
        ASSERT_TRUE(player.WaitToPlay());
        if (replay % 10 == 0) ASSERT_TRUE(player.Solve(3)) << player.Errors();
    }
    EXPECT_EQ(builder.MadeCount(), made);
    std::printf("%zd bytes more after 90 replays\n", mallinfo2().uordblks - bytes);
    EXPECT_LT(mallinfo2().uordblks, bytes + 200'000);
}

}  // namespace
}  // namespace Proj_Pelk
