#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// "Tap to continue", after a restart out of a dead end.
class ContinueGameUI : public BaseUI {
public:
    ContinueGameUI() : BaseUI(EUINode::UITip) {}
    void InitializeComponent() override;
    Outlet<Image> imgMask{this, "imgMask"};
};

/// After a restart that was confirmed; either button closes it and starts the time limit anew.
class GameContinueUI : public BaseUI {
public:
    GameContinueUI() : BaseUI(EUINode::UIAlert, EUIAnim::ScaleIn) {}
    void InitializeComponent() override;
    Outlet<SceneObject> obj{this, "obj"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnContinue{this, "btnContinue"};

private:
    void Continue();
};

}  // namespace DrombPuzzle::UI::MainMenu
