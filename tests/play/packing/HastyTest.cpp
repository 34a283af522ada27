#include "engine/base/Random.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

/// Taps, drags and packs without thinking, also where windows just come or go. Whoever then closes what lies over it
/// has a board that takes things.
class PackingHasty : public testing::TestWithParam<unsigned> {
protected:
    PackingHasty() { Random::I().Seed(GetParam()); }
    Vec2 Anywhere() { return {dice.Range(0.f, 360.f), dice.Range(0.f, 640.f)}; }

    void DoSomething() {
        const int what = dice.Range(0, 11);
        if (what < 4) player.PlayDriver::TapAt(Anywhere());
        if (what == 4) player.Drag(Anywhere(), Anywhere(), 0.1f);
        if (what == 5) player.Drag(Anywhere(), Anywhere(), 0.5f);
        if (what == 6) player.PressBack();
        if (what == 7) player.Wait(dice.Range(0.f, 2.f));
        if (what == 8) player.TapIfSeen("btnRecall");
        if (what == 9) player.TapIfSeen("btnReStart");
        if (what == 10) player.TapIfSeen("btnNextLevel");
        if (what == 11 && Player::AtRest() && player.WaitForBoard()) player.Pack(dice.Range(1, 12));
    }
    bool BackToTheBoard() {
        return player.WaitUntil(
            [this] {
                for (const char* button : {"btnCommonGold", "NewBtnNext", "ShopUI/btnNext", "btnGetCoin", "imgMask",
                                           "btnResetContinue", "btnContinue", "btnLose", "btnGoOn", "btnClose"})
                    if (!Player::AtRest()) player.TapIfSeen(button);
                return Player::AtRest();
            },
            60);
    }

    Player player{{360, 640}};
    Random dice{GetParam()};
};

TEST_P(PackingHasty, NeverStandsStill) {
    ASSERT_TRUE(player.OpenGame());
    player.Levels().GMSkipLevel(8);  // it has a challenge
    for (int i = 0; i < 400; ++i) {
        DoSomething();
        if (!MoveControl::Instance()) {  // back in the menu
            ASSERT_TRUE(player.KillAndRestart() && player.OpenGame()) << i;
        }
        if (i % 20 == 0) ASSERT_TRUE(BackToTheBoard()) << i << " level " << player.Levels().GetCurrentLevel();
    }
    EXPECT_EQ(player.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(Seeds, PackingHasty, testing::Values(1, 2));

}  // namespace
}  // namespace Proj_Sarn
