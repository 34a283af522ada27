#pragma once
#include "games/drawline/play/props/Solution.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {

/// A player who wins levels and goes on to what comes next. SCREEN=720x1600 plays on another phone.
class OnTheRoad : public testing::Test {
protected:
    static Vec2 ScreenOfPhone() {
        const char* wanted = std::getenv("SCREEN");
        const std::vector<std::string> sides = Split(wanted ? wanted : "720x1280", 'x');
        return {static_cast<float>(ParseInt(sides.front()).value_or(720)),
                static_cast<float>(ParseInt(sides.back()).value_or(1280))};
    }
    /// By the stroke that is stored with the level; whether the victory screen comes.
    bool Win() {
        if (!player.WaitToDraw()) return false;
        player.Wait(0.8f);
        if (const auto* solution = Scenes::FindComponent<Solution>()) player.Draw(solution->stroke);
        return player.WaitUntil([] { return Player::Levels().IsWin; }, 12) && player.WaitFor("Coins", 5);
    }
    /// Takes the coins as they are, until the next screen.
    bool GoOn(std::string_view button = "btn_Continue") { return player.TapWhenReady(button, 5); }
    Player player{ScreenOfPhone()};
};

}  // namespace Proj_Quib
