#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Offers a set of lipstick levels in the middle of a normal one. Whoever declines finds a button in the level.
class LipstickStartPopUI : public BaseUI {
public:
    LipstickStartPopUI() : BaseUI(EUINode::UIAlert) {}
    void Awake() override;
    void OpenLater() override;

    // first a ribbon that unrolls, then the offer
    Outlet<SceneObject> objTip{this, "objTip"};
    Outlet<SceneObject> imgTitle{this, "imgTitle"};
    Outlet<SceneObject> objShow{this, "objShow"};
    Outlet<SceneObject> imgTipTex{this, "imgTipTex"};
    Outlet<Button> btnHelp{this, "btnHelp"};
    Outlet<Button> texNo{this, "texNo"};

private:
    void ShowOffer();
    void Enter();
    void Decline();

    bool isLeaving = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
