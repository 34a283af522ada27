#include "tests/play/colourparking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

TEST(ColourParking, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);
    player.Shot("colour-level1");
    for (int taps = 0; taps < 2; ++taps) {
        const int next = player.Line().WaitingPersons().front()->colorId;
        for (const auto& car : player.Game().Cars())
            if (car->carColorId == next) {
                player.TapCar(*car);
                break;
            }
        player.Wait(0.6f);
        player.Shot(Format("colour-drive{0}", taps));
        player.Wait(1.5f);
        player.Shot(Format("colour-board{0}", taps));
        player.Wait(2);
    }
    EXPECT_TRUE(player.WaitFor("btnNext", 10));
    player.Shot("colour-won");
    EXPECT_TRUE(player.Tap("btnNext"));
    EXPECT_TRUE(player.WaitUntil([&] { return player.Plays() && LevelControl::I().CurrentID == 2; }, 10));
    player.Wait(2);
    player.Shot("colour-level2");
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Pelk
