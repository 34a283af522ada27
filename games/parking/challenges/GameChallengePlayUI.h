#pragma once
#include "games/parking/toolkit/LevelBar.h"

namespace Proj_Tavik::UI::MainMenu {

/// Over the board of a challenge.
class GameChallengePlayUI : public LevelBar {
public:
    GameChallengePlayUI();

protected:
    std::string Title() const override;
    std::string StepsText(int steps) const override;
};

}  // namespace Proj_Tavik::UI::MainMenu
