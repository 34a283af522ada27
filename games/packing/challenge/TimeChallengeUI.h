#pragma once
#include "common/game/BoardHold.h"
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// Announces a challenge against the clock and its reward. The clock starts when it closes.
class TimeChallengeUI : public BaseUI {
public:
    void Awake() override;

    CommonGameModule::BoardHold hold;
    Outlet<Text> textRewardGold{this, "textRewardGold"};

private:
    Routine Announce();
    void Play(const char* clip);
};

}  // namespace Proj_Sarn::UI::MainMenu
