#include "engine/scene/Scenes.h"
#include "games/packing/data/ConfigMgr.h"
#include "tests/play/packing/Player.h"
#include "tests/support/Work.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

size_t Objects() {
    size_t count = 0;
    for (SceneObject* top : Scenes::Tops())
        top->Walk([&](SceneObject&) {
            ++count;
            return true;
        });
    return count;
}

TEST(PackingSpeed, AHundredRestartsLeaveNothingBehind) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Levels().GMSkipLevel(8);
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    size_t after = 0;
    for (int i = 0; i < 100; ++i) {
        ASSERT_TRUE(player.Pack(3)) << player.trouble;
        ASSERT_TRUE(player.Restart()) << player.trouble;
        player.Wait(0.5f);
        if (i == 2) after = Objects();  // by then the pools hold what a level needs
    }
    EXPECT_EQ(Objects(), after);
    EXPECT_EQ(player.Errors(), "");
}

TEST(PackingSpeed, ADrawerOf125Things) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    auto* row = const_cast<FridgeConfig*>(ConfigMgr::Instance().dicFridge.Find(2));
    row->Grids = {"555,0.28,0.2,0"};
    row->ItemGroups.clear();
    for (int i = 0; i < 13; ++i) row->ItemGroups.push_back(Format("{0},{0},9", i % 9 + 1));
    row->ItemGroups.emplace_back("4,4,8");
    player.Levels().GMSkipLevel(2);
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    ASSERT_EQ(player.Levels().AllBlockCount, 125);
    ASSERT_TRUE(player.OpenDoor() && player.OpenDrawer(0));

    std::vector<double> frames;
    const auto step = [&] { frames.push_back(Cost([&] { player.Step(); })); };
    GridEntity& drawer = *player.Open();
    for (size_t group = 0; group < 14; ++group) {
        player.Board().SetGroupEntitySelect(player.groups[group].Get());
        while (!player.groups[group]->All_itemEntities.empty() && player.Open()) {
            // A finger that sweeps over the drawer.
            const float sweep = static_cast<float>(frames.size()) * 0.23f;
            const Vec3 at(2.5f + 2.3f * std::sin(sweep), 0, 2.5f + 2.3f * std::sin(sweep * 0.37f));
            Input::Feed({0,
                         frames.size() % 60 ? TouchPhase::Moved : TouchPhase::Began,
                         player.OnScreen(drawer.Owner()->ToWorld(at)),
                         {}});
            step();
            if (frames.size() % 60 == 59)
                Input::Feed({0, TouchPhase::Ended, player.OnScreen(drawer.Owner()->ToWorld(at)), {}});
            if (frames.size() == 6000) break;
        }
        if (group == 9) player.Shot("packing-125");
    }
    std::sort(frames.begin(), frames.end());
    const double middle = frames[frames.size() / 2], slow = frames[frames.size() * 99 / 100];
    std::printf("%d of 125 packed; a frame takes %.2f ms, 99 of 100 less than %.2f\n", player.Levels().InGridBlockCount,
                middle, slow);
    EXPECT_TRUE(Within(middle, 4));
}

}  // namespace
}  // namespace Proj_Sarn
