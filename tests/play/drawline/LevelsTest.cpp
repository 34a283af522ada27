#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/play/Car.h"
#include "games/drawline/play/Solution.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

TEST(DrawLine, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Shot("drawline-level1");
    player.Draw({{-1.5f, -4.85f}, {2.3f, -4.85f}}, false);
    player.Shot("drawline-stroke");
    player.Lift({2.3f, -4.85f});
    player.Wait(1);
    player.Shot("drawline-drive");
    EXPECT_TRUE(player.WaitUntil([&] { return player.Levels().CurLevelId() == 2; }, 10));
    player.Wait(1);
    player.Shot("drawline-won");
    EXPECT_EQ(player.Errors(), "");
}

/// Each level is won by the stroke that is stored with it, drawn by the finger, whatever the frame rate.
class DrawLineLevels : public testing::TestWithParam<int> {};

TEST_P(DrawLineLevels, AreWonByTheirStrokes) {
    Player player({360, 640});
    player.frameSeconds = 1.f / static_cast<float>(GetParam());
    ASSERT_TRUE(player.OpenGame());
    const char* only = std::getenv("LEVEL");
    for (const auto& [level, row] : ConfigMgr::Instance().dicLevelOrder) {
        if (only && ToText(level) != only) continue;
        player.Play(level);
        ASSERT_TRUE(player.WaitToDraw()) << level;
        const auto* solution = Scenes::FindComponent<Solution>();
        ASSERT_TRUE(solution) << level;
        player.Wait(0.8f);  // loose things come to rest
        if (only) player.Shot("drawline-before");
        player.Draw(solution->stroke);
        const bool won = player.WaitUntil([&] { return player.Levels().IsWin || player.Levels().Restarting(); }, 12) && player.Levels().IsWin;
        if (only) player.Shot("drawline-after");
        if (only && !won) for (const auto& car : player.Levels().CurLevelCar) if (car) { auto p = car->Owner()->Position(); printf("CAR %f %f z %f v %f %f\n", p.x, p.y, car->Owner()->Rotation().z, car->rig()->Velocity().x, car->rig()->Velocity().y); }
        EXPECT_TRUE(won) << "level " << level;
    }
}

INSTANTIATE_TEST_SUITE_P(FramesASecond, DrawLineLevels, testing::Values(30, 60, 120));

}  // namespace
}  // namespace Proj_Quib
