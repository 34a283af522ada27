#pragma once
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// Short messages in the upper half of the screen.
class TipUI : public BaseUI {
public:
    TipUI() : BaseUI(EUINode::UITip) {}
    void Awake() override;
    void PushTip(const std::string& text);
    void HideAllTip();

    Outlet<Text> texTip{this, "texTip"};
    Outlet<SceneObject> tip{this, "tip"};
};

}  // namespace Proj_Pelk::UI::MainMenu
