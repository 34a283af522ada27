#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Shows a skin that the player has just got. Opened with its kind (`NewSkinConst::SkinType`) and the number of its
/// pictures.
class UnlockUI : public BaseUI {
public:
    UnlockUI() : BaseUI(EUINode::UIStory) {}
    void InitializeComponent() override;
    void OpenLater() override;

    Outlet<Image> imgSkinIconRect{this, "imgSkinIconRect"};
    Outlet<Image> imgSkinIconShow{this, "imgSkinIconShow"};  // its shadow
    Outlet<Image> imgSkinIconBg{this, "imgSkinIconBg"};
    Outlet<Image> imgIcon{this, "imgIcon"};  // a plate for what is no square picture
    Outlet<Button> btnGet{this, "btnGet"};

private:
    void ShowIcon(Sprite* sprite);
    Tween pop;
};

}  // namespace DrombPuzzle::UI::MainMenu
