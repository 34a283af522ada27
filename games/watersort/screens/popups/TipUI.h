#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A short message that rises, fades and closes by itself. Opened with its text, see `UtilityHelper::ShowTips`.
class TipUI : public BaseUI {
public:
    TipUI() : BaseUI(EUINode::UIMessage) {}
    void Awake() override;
    void OpenLater() override;

    Outlet<Text> texTipContent01{this, "texTipContent01"};
    Outlet<SceneObject> obj{this, "obj"};
};

}  // namespace DrombPuzzle::UI::MainMenu
