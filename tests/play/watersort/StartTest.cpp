#include <ctime>
#include <filesystem>

#include "engine/assets/Bundle.h"
#include "engine/device/Device.h"
#include "tests/play/watersort/Player.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

/// Processor time of the whole app: other programs on a busy machine don't count.
double Now() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

/// Opens what the names say and loads every asset in it; answers the seconds that it took.
double ReadAll(std::set<std::string> names) {
    std::vector<std::string> paths;
    for (const auto& file : std::filesystem::recursive_directory_iterator(Device::ContentFolder())) {
        if (!file.is_regular_file() || file.path().has_extension() != (file.path().extension() == ".bundle")) continue;
        if (Bundle* bundle = Bundle::Open(file.path())) {
            if (names.erase(bundle->Name())) paths.push_back(file.path());
            bundle->Close(true);
        }
    }
    const double began = Now();
    std::vector<Bundle*> bundles;
    for (const std::string& path : paths) {
        bundles.push_back(Bundle::Open(path));
        for (const std::string& name : bundles.back()->AssetNames()) bundles.back()->LoadAny(name);
    }
    const double seconds = Now() - began;
    for (Bundle* bundle : bundles) bundle->Close(true);
    EXPECT_TRUE(names.empty()) << *names.begin() << " wasn't found";
    return seconds;
}

// Frames don't wait for a screen here, so what counts is the app's own work.
TEST(WaterSortStart, TheHomeScreenComesSoonAfterItsAssets) {
    std::set<std::string> names;
    double home = Now();
    {
        Player app;
        ASSERT_TRUE(app.OpenGame());
        home = Now() - home;
        for (const Bundle* bundle : Bundle::AllOpen()) names.insert(bundle->Name());
    }
    const double plain = ReadAll(names);
    std::printf("home screen after %.2f s, %.1f times reading and decoding its assets (%.2f s)\n", home, home / plain,
                plain);
    EXPECT_LE(home, 3 * plain);
}

}  // namespace
}  // namespace DrombPuzzle
