#pragma once
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/ui/UIModule.h"
#include "games/parking/data/UIShowHelper.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {

constexpr int64_t Day = 86'400'000;
constexpr int64_t Monday = 1'925'452'800'000;  // 2031-01-06, 08:00

/// Stands in the first level and knows windows.
class ScreensPlayer : public testing::Test, public Player {
protected:
    void SetUp() override {
        ASSERT_TRUE(OpenGame());
        ASSERT_TRUE(WaitUntilClosed("Tavik_LoadingUI"));
        Wait(0.5f);
    }
    bool IsOpen(const char* window) { return GameFramework::UIModule::I().GetUI(window) != nullptr; }
    bool WaitForWindow(const char* window) {
        return WaitUntil([&] { return IsOpen(window); });
    }
    bool WaitUntilClosed(const char* window) {
        return WaitUntil([&] { return !IsOpen(window); });
    }
    /// Once the window has popped up: before, its buttons move away from under the finger.
    bool TapIn(const char* window, const char* button) {
        if (!WaitForWindow(window)) return false;
        Wait(0.5f);
        return TapWhenReady(button);
    }
    /// To that level, as a tester's command does.
    bool GoToLevel(int level) {
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        Wait(1);
        return WaitToPlay();
    }
    bool LoseBySteps() {
        Game().Fail(ChallengeFialReason::OutStep);
        return WaitForWindow("GameLevelFailUI");
    }
    int Gold() { return Levels().userDataManager->GetGold(); }
    /// The system ends the app; the player comes back to his level, and takes what the day has for him.
    bool Kill() {
        if (!KillAndRestart() || !OpenGame() || !WaitUntilClosed("Tavik_LoadingUI")) return false;
        Wait(1);
        return WaitToPlay();
    }
};

}  // namespace Proj_Tavik
