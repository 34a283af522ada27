#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A food that the player has found, large, with its name and the day. Opened with the food, and whether it is new.
class GetFoodShowUI : public BaseUI {
public:
    GetFoodShowUI() : BaseUI(EUINode::UIStory) {}
    void Awake() override;
    void Refresh() override;

    Outlet<Image> imgIcon{this, "imgIcon"};
    Outlet<SceneObject> imgNew{this, "imgNew"};
    Outlet<Text> texName{this, "texName"};
    Outlet<Text> texGetData{this, "texGetData"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<Image> MaskImg{this, "MaskImg"};
};

}  // namespace DrombPuzzle::UI::MainMenu
