#pragma once
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// A calm picture after a reward; a tap goes on.
class TransitionUI : public BaseUI {
public:
    TransitionUI() : BaseUI(EUINode::UIWindow, EUIAnim::FadeIn, EUIAnim::FadeOut) {}
    void Awake() override {
        AddClick(maskButton, [this] { CloseSelf(); });  // once: a closing window takes no other
    }
    Outlet<Button> maskButton{this, "imgMask"};
    Outlet<Image> transitionImage{this, "imgTransition"};
};

}  // namespace Proj_Sarn::UI::MainMenu
