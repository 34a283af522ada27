#pragma once
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// A calm picture after a reward. A tap goes on, and so does it by itself: most people take it for a loading screen.
class TransitionUI : public BaseUI {
public:
    TransitionUI() : BaseUI(EUINode::UIWindow, EUIAnim::FadeIn, EUIAnim::FadeOut) {}
    void Awake() override {
        AddClick(maskButton, [this] { CloseSelf(); });  // once: a closing window takes no other
        scope.Start(CloseLater());
    }
    Outlet<Button> maskButton{this, "imgMask"};
    Outlet<Image> transitionImage{this, "imgTransition"};

private:
    Routine CloseLater() {
        co_await Seconds(1.2f);
        CloseSelf();
    }
};

}  // namespace Proj_Sarn::UI::MainMenu
