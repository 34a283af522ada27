#include <malloc.h>

#include "engine/physics/Physics2D.h"
#include "games/drawline/play/Car.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

/// What a level costs while it stands.
struct Held {
    int bodies = Physics2D::BodyCount();
    size_t components = Scenes::FindComponents<Component>(true).size();
    size_t bytes = mallinfo2().uordblks;
};

TEST(DrawLineEndurance, AThousandRestartsLeaveNothingBehind) {
    Player player({180, 320});
    player.frameSeconds = 1.f / 30;
    ASSERT_TRUE(player.OpenGame());
    auto& levels = player.Levels();
    player.Play(9);  // with a loose crate
    const auto again = [&](int times) {
        for (int i = 0; i < times; ++i) {
            levels.Relax_ReStart();
            levels.IsCanDraw = false;
            ASSERT_TRUE(player.WaitToDraw()) << i << " start " << levels.IsStartGame << " draw " << levels.IsCanDraw << " load " << levels.isCanLoadScene << " cars " << levels.CurLevelCar.size() << " level " << levels.CurLevelId();
            if (i % 10) continue;
            player.Draw({{-1, -3}, {1, -3.2f}});  // a line that falls, cars that drive
            player.Step(5);
        }
    };
    again(40);  // the last one stands untouched
    const Held before;
    again(1000);
    const Held after;
    EXPECT_EQ(after.bodies, before.bodies);
    EXPECT_EQ(after.components, before.components);
    EXPECT_LT(after.bytes, before.bytes + 1'000'000);  // the log that the driver keeps, and nothing else
}

}  // namespace
}  // namespace Proj_Quib
