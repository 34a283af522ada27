#include "games/parking/chest/CollectKeyControl.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// Back to the menu, into another game and back again: nothing is lost, nothing is left over.
TEST(ParkingReturn, NothingIsLost) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.PlayLevel());
    ASSERT_TRUE(player.GoOn());
    ASSERT_TRUE(player.WaitToPlay());
    const int gold = player.Levels().userDataManager->GetGold();
    EXPECT_GT(gold, 0);
    for (int round = 0; round < 2; ++round) {
        player.Wait(1);
        ASSERT_TRUE(player.TapWhenReady("btn_home")) << round;
        ASSERT_TRUE(player.TapWhenReady("DrawLine")) << round;
        EXPECT_FALSE(GameManager::Instance()) << "the street is still there";
        player.Wait(3);
        GameFramework::GameFrameEntry::BackToGameGameMenu();
        ASSERT_TRUE(player.OpenGame()) << round << player.Errors();
        EXPECT_EQ(player.Levels().GetlevelID(), 2);
        EXPECT_EQ(player.Levels().userDataManager->GetGold(), gold);
    }
    ASSERT_TRUE(player.PlayLevel() &&
                player.WaitUntil([&] { return player.Levels().userDataManager->GetGold() > gold; }, 9));
    const int more = player.Levels().userDataManager->GetGold();
    for (int kill = 0; kill < 2; ++kill) {
        ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
        EXPECT_EQ(player.Levels().GetlevelID(), 3) << "won and paid, though he never saw it";
        EXPECT_EQ(player.Levels().userDataManager->GetGold(), more);
    }
    puts(player.Errors().c_str());
}

}  // namespace
}  // namespace Proj_Tavik
