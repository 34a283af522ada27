#include "engine/assets/Bundle.h"
#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/StreetParts.h"
#include "tests/play/parking/Player.h"
#include "tests/support/Work.h"

#include <gtest/gtest.h>
#include <filesystem>

namespace Proj_Tavik {
namespace {

/// The road full of cars, each with its springs, rays and way. Nothing is drawn in a test, so this is the app's own
/// work.
TEST(ParkingSpeed, TwentyCarsOnTheRoad) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(19));
    ASSERT_GE(player.Game().TotalCars(), 10);
    // All at once on the right and the near road, from where the way out is longest.
    const auto& cars = player.Game().Cars();
    const Vec3 corner = Scenes::Find("RoadRight")->Position();
    for (size_t i = 0; i < cars.size(); ++i) {
        const float along = float(i) * 1.5f;
        cars[i]->Owner()->SetPosition(corner + (along < 15 ? Vec3(1.5f, 0, along) : Vec3(12 - along, 0, -1)));
        cars[i]->SetEnabled(false);
        cars[i]->AIMove->SetEnabled(true);
        ASSERT_TRUE(cars[i]->AIMove->GoTo(Park::Instance->Owner()->Position()));
    }
    const double begun = Clock::I().time;
    std::vector<double> frames;
    for (int i = 0; i < 60; ++i) frames.push_back(Cost([&] { player.Step(); }));
    const auto driving = std::count_if(cars.begin(), cars.end(), [](const auto& car) { return car->AIMove->Going(); });
    EXPECT_GE(driving, 20);
    std::sort(frames.begin(), frames.end());
    printf("%td cars drive: a frame takes %.2f ms, the longest %.2f\n", driving, frames[30], frames.back());
    EXPECT_TRUE(Within(frames[30], 4 * slower));
    EXPECT_TRUE(player.WaitUntil([&] { return cars.empty(); }, 60)) << cars.size() << " cars stand in a jam";
    printf("the last one is out after %.0f seconds\n", Clock::I().time - begun);
}

std::string FirstAsset(const Bundle& bundle) {
    return bundle.AssetNames().empty() ? std::string() : bundle.AssetNames().front();
}

/// How long it takes from the tap to the board, in times of reading and decoding the same bundles alone.
double TimesReading() {
    Player player;
    if (!player.Started() || !player.WaitFor("Parking")) return 1e9;
    player.Wait(2);
    std::set<std::string> before, used;
    for (const Bundle* bundle : Bundle::AllOpen()) before.insert(FirstAsset(*bundle));
    bool stands = false;
    const auto open = [&] { stands = player.Tap("Parking") && player.WaitToPlay(); };
    const double opened = Cost(open, CLOCK_PROCESS_CPUTIME_ID);
    EXPECT_TRUE(stands);
    for (const Bundle* bundle : Bundle::AllOpen())
        if (!before.contains(FirstAsset(*bundle))) used.insert(FirstAsset(*bundle));

    std::vector<std::string> files;
    for (const char* folder : {"Android/Proj_Tavik", "Android/common"})
        for (const auto& file : std::filesystem::directory_iterator(Device::ContentFolder() + folder)) {
            if (!file.is_regular_file() || file.path().has_extension()) continue;
            Bundle* bundle = Bundle::Open(file.path());
            if (bundle && used.contains(FirstAsset(*bundle))) files.push_back(file.path());
            if (bundle) bundle->Close(true);
        }
    EXPECT_GT(files.size(), used.size() / 2);
    const auto read = [&] {
        for (const std::string& file : files) {
            Bundle* bundle = Bundle::Open(file);
            for (const std::string& name : bundle->AssetNames()) bundle->LoadAny(name);
        }
    };
    const double alone = Cost(read, CLOCK_PROCESS_CPUTIME_ID);
    printf("the board stands after %.0f ms; reading and decoding its %zu bundles takes %.0f\n", opened, files.size(),
           alone);
    return opened / alone;
}

TEST(ParkingSpeed, TheBoardStandsSoon) { EXPECT_TRUE(Within(std::min(TimesReading(), TimesReading()), 3)); }

}  // namespace
}  // namespace Proj_Tavik
