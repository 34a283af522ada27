#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The levels of the stick mode, to choose one.
class StickModelLevelUI : public BaseUI {
public:
    StickModelLevelUI() : BaseUI(EUINode::UIWindow) {}
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    /// The way back to the newest level, while that is out of sight.
    void RefreshBtnGotoShow(bool show, bool interactable);

    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnGoto{this, "btnGoto"};
    Outlet<SceneObject> objMiddle{this, "objMiddle"};  // the way
    Outlet<Text> texCoin{this, "texCoin"};
    Outlet<SceneObject> objStickTipGuide{this, "objStickTipGuide"};  // an arrow down to the start

protected:
    void InitializeComponent() override;

private:
    void GoBack();
    void StartLevel();
    void ShowWhereToStart();
    bool isLeaving = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
