#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A short message that rises, fades and closes by itself. Opened with its text and whether it is a
/// cheer, see `UtilityHelper::ShowTips`.
class TipUI : public BaseUI {
public:
    TipUI() : BaseUI(EUINode::UIMessage) {}
    void Awake() override;
    void OpenLater() override;

    Outlet<Text> texTipContent01{this, "texTipContent01"}, texCheer{this, "texCheer"};
    Outlet<SceneObject> Plate{this, "Plate"}, Ribbon{this, "Ribbon"};
    Outlet<SceneObject> obj{this, "obj"};
};

}  // namespace DrombPuzzle::UI::MainMenu
