#include "engine/base/Random.h"
#include "games/drawline/play/props/Solution.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

/// Taps and draws without thinking, wherever that leads. Wherever a level can be begun again, it then takes lines.
class DrawLineHasty : public testing::TestWithParam<unsigned> {
protected:
    DrawLineHasty() { Random::I().Seed(GetParam()); }
    Vec2 Anywhere() { return {dice.Range(0.f, 720.f), dice.Range(0.f, 1280.f)}; }

    void DoSomething() {
        const Vec2 restart{660, 1210}, pause{60, 1210};
        const int what = dice.Range(0, 11);
        if (what < 4) player.TapAt(Anywhere());
        if (what == 4) player.Drag(Anywhere(), Anywhere(), 0.1f);
        if (what == 5) player.Drag({200, 600}, {500, 600}, 0.5f);
        if (what == 6) player.TapAt(restart);
        if (what == 7) player.TapAt(pause);
        if (what == 8) player.PressBack();
        if (what == 9) player.Wait(dice.Range(0.f, 2.f));
        const auto* solution = Scenes::FindComponent<Solution>();
        if (what < 10 || !solution || !Camera::Main()) return;
        player.Drag(Player::OnScreen(solution->stroke.front()), Player::OnScreen(solution->stroke.back()));
        player.Wait(3);
    }

    Player player;
    Random dice{GetParam()};
};

TEST_P(DrawLineHasty, NeverStandsStill) {
    ASSERT_TRUE(player.OpenGame());
    int begun = 0;
    for (int i = 0; i < 1500; ++i) {
        DoSomething();
        if (!Scenes::Find("Main Camera")) {  // back in the menu
            ASSERT_TRUE(player.KillAndRestart());
            ASSERT_TRUE(player.OpenGame()) << i;
        }
        if (i % 10) continue;
        player.Wait(2);  // an earlier tap has had its effect
        const SceneObject* restart = player.Find("Restart");
        const auto at = restart ? player.PointOf(*restart) : std::nullopt;
        if (!at) continue;
        player.TapAt(*at);
        // Or the car has arrived while the finger was on the button.
        ASSERT_TRUE(player.WaitToDraw() || Player::Levels().IsWin) << i << " " << Scenes::ActiveName();
        ++begun;
    }
    EXPECT_GT(begun, 3);
    EXPECT_EQ(player.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(Seeds, DrawLineHasty, testing::Values(1, 2, 3));

}  // namespace
}  // namespace Proj_Quib
