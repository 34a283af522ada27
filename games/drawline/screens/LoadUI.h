#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// The start screen: a car drives across, then the level begins.
class LoadUI : public BaseUI {
public:
    void OpenLater() override;

    Outlet<Image> progressBar{this, "progressBar"};
    Outlet<SceneObject> Car{this, "Car"};

private:
    void EnterGame();
};

}  // namespace Proj_Quib::UI::MainMenu
