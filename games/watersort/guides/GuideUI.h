#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A hand that points at the one tube or prop that may be tapped now; see `GuideControl`.
class GuideUI : public BaseUI {
public:
    GuideUI() : BaseUI(EUINode::UITip) {}
    void Refresh() override;
    void RefreshGuideShow();
    void CloseBefore() override;

    Outlet<SceneObject> imgCupHand{this, "imgCupHand"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> imgPropHand{this, "imgPropHand"};

private:
    void PointAt(SceneObject* hand, float below);
    Tween pulse;
};

}  // namespace DrombPuzzle::UI::MainMenu
