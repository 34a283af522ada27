#pragma once
#include "common/game/BoardHold.h"
#include "framework/ui/OptionalParts.h"
#include "framework/ui/UI.h"
#include "games/packing/level/LevelProgress.h"

namespace Proj_Sarn::UI::MainMenu {

/// A calm picture after a reward; a tap goes on.
class TransitionUI : public BaseUI {
public:
    TransitionUI() : BaseUI(EUINode::UIWindow, EUIAnim::FadeIn, EUIAnim::FadeOut) {}
    void Awake() override {
        const bool cabinet = Levels().IsCabinet();
        Show(fridgeBackground, !cabinet);
        Show(cabinetBackground, cabinet);
        AddClick(maskButton, [this] { CloseSelf(); });  // once: a closing window takes no other
    }
    CommonGameModule::BoardHold hold;
    Outlet<Button> maskButton{this, "imgMask"};
    Outlet<Image> transitionImage{this, "imgTransition"}, fridgeBackground{this, "imgBXBg"},
        cabinetBackground{this, "imgHZPBg"};
};

}  // namespace Proj_Sarn::UI::MainMenu
