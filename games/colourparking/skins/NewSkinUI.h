#pragma once
#include "games/colourparking/data/ConfigRows.h"
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// A new skin. Without arguments the one that a level brought; else [skin id, whether it is put on at once].
class NewSkinUI : public Screen {
public:
    NewSkinUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;

private:
    void Use(const ISkin* skin, bool putOn);
    Outlet<Image> SkinIcon{this, "SkinIcon"};
    Outlet<Button> Btn_Use{this, "Btn_Use"};
};

}  // namespace Proj_Pelk::UI::MainMenu
