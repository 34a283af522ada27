#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// One short line that rises, fades and is gone; also while the game is paused. See `UtilityHelper::ShowTips`.
class TipUI : public BaseUI {
public:
    TipUI() : BaseUI(EUINode::UIMessage) {}

private:
    void Refresh() override;
    void OpenLater() override;

    Outlet<SceneObject> obj{this, "obj"};
    Outlet<Text> texTipContent01{this, "texTipContent01"};
};

}  // namespace DrombPuzzle::UI::MainMenu
