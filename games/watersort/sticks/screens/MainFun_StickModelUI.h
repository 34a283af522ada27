#pragma once
#include "games/watersort/screens/level/MainFunUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The in-level screen of the stick mode, and of levels before the stick background.
class MainFun_StickModelUI : public MainFunUI {
public:
    MainFun_StickModelUI() : MainFunUI(false) {}
    void Refresh() override;
    void OpenLater() override;
    void RefreshBgSkin() override;
    Outlet<SceneObject> objBgEff{this, "objBgEff"};
    Outlet<SceneObject> objScene{this, "objScene"};  // in place of the player's background

protected:
    LevelClock::Look ClockLook() const override;
};

}  // namespace DrombPuzzle::UI::MainMenu
