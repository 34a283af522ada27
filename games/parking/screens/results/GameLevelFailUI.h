#pragma once
#include "games/parking/toolkit/FailScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A lost level: another chance, once more from the start, or past it.
class GameLevelFailUI : public FailScreen {
public:
    GameLevelFailUI();
    void OpenLater() override;

protected:
    void BackToLevel() override;
    void Revive() override;

private:
    Outlet<Button> btn_tryAgain{this, "btn_tryAgain"};
    Outlet<UIVideoBtn> btn_skipLevel{this, "btn_skipLevel"};
};

}  // namespace Proj_Tavik::UI::MainMenu
