#include "games/colourparking/flow/GameModeController.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {

TEST(ColourParkingFlow, LevelsNeverEnd) {
    // 100 rows, on from the 51st
    const std::pair<int, int> played[] = {{1, 1}, {100, 100}, {101, 51}, {150, 100}, {151, 51}, {1051, 51}};
    for (const auto& [level, row] : played) EXPECT_EQ(GameModeController::LoopLevel(level, 100, 50), row) << level;
    EXPECT_EQ(GameModeController::LoopLevel(7, 3, 50), 3) << "fewer rows than the one to go on from";
}

}  // namespace Proj_Pelk
