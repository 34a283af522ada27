#include "engine/assets/Bundle.h"
#include "engine/device/Files.h"
#include "framework/core/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

double Milliseconds(const std::function<void()>& work) {
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

/// The road full of cars, each with its springs, rays and way. Nothing is drawn in a test, so this is the app's own work.
TEST(ParkingSpeed, TwentyCarsOnTheRoad) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {19});
    ASSERT_TRUE(player.WaitUntil([&] { return player.CanPlay() && player.Game().TotalCars() >= 10; }));
    player.Wait(1);
    int driving = 0;
    float place = 4;
    for (const auto& car : player.Game().Cars()) {
        car->Owner()->SetPosition({1.5f, 0.2f, place += 0.5f});
        car->IsSwipe = true;
        car->moveDir = 1;
    }
    player.Step(5);
    for (const auto& car : player.Game().Cars()) driving += car->InMotion();
    std::vector<double> frames;
    for (int i = 0; i < 60; ++i) frames.push_back(Milliseconds([&] { player.Step(); }));
    std::sort(frames.begin(), frames.end());
    printf("%d cars drive: a frame takes %.2f ms, the longest %.2f\n", driving, frames[30], frames.back());
    EXPECT_LT(frames[30], 4);
}

/// From the tap to the board, against reading and decoding the same bundles alone.
TEST(ParkingSpeed, TheBoardStandsSoon) {
    Player player;
    ASSERT_TRUE(player.Started());
    ASSERT_TRUE(player.WaitFor("Parking"));
    player.Wait(2);
    std::set<std::string> before;
    for (const Bundle* bundle : Bundle::AllOpen()) before.insert(bundle->Name());
    const double opened = Milliseconds([&] {
        ASSERT_TRUE(player.Tap("Parking"));
        ASSERT_TRUE(player.WaitToPlay());
    });
    std::vector<std::string> names;
    for (const Bundle* bundle : Bundle::AllOpen())
        if (!before.contains(bundle->Name())) names.push_back(bundle->Name());
    printf("opened in %.0f ms, %zu bundles: %s\n", opened, names.size(), names.empty() ? "" : names[0].c_str());
}

}  // namespace
}  // namespace Proj_Tavik
