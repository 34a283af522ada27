#pragma once
#include "games/colourparking/toolkit/Screen.h"

namespace CommonGameModule {
struct GameProductConfig;
}

namespace Proj_Pelk::UI::MainMenu {

/// Offers to go on with the lost level, for coins or a video.
class ReliveUI : public Screen {
public:
    ReliveUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;

private:
    void BuyRelive();
    const CommonGameModule::GameProductConfig* reliveProduct = nullptr;

    Outlet<UIVideoBtn> Btn_ADBuyRelive{this, "Btn_ADBuyRelive"};
    Outlet<Button> Btn_ItemBuyRelive{this, "Btn_ItemBuyRelive"}, btnClose{this, "btnClose"};
    Outlet<Text> txt_BuyReliveCost{this, "txt_BuyReliveCost"}, txt_Info{this, "txt_Info"};
};

/// Begins the lost level anew, or goes past it after a video.
class FailUI : public Screen {
public:
    FailUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;

private:
    void Restart();
    Outlet<Button> btnRestart{this, "btnRestart"};
    Outlet<UIVideoBtn> btnSkip{this, "btnSkip"};
};

}  // namespace Proj_Pelk::UI::MainMenu
