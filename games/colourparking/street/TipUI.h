#pragma once
#include "common/game/TipStack.h"
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// Short messages in the upper half of the screen. Arguments: how they come and go, and the first one.
class TipUI : public BaseUI {
public:
    TipUI() : BaseUI(EUINode::UIAlert) {}
    void Awake() override;
    void PushTip(const std::string& text) { tips.Push(text); }
    void HideAllTip() { tips.HideAll(); }

private:
    Outlet<SceneObject> objTip{this, "objTip"};
    CommonGameModule::TipStack tips;
};

}  // namespace Proj_Pelk::UI::MainMenu
