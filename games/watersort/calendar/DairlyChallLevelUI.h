#pragma once
#include "games/watersort/screens/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// The daily series: how long until it begins, or how far the player has come.
class DairlyChallLevelUI : public UtilityPopUIBase {
public:
    DairlyChallLevelUI() : UtilityPopUIBase(EUINode::UITip) {}
    void Awake() override;
    void Refresh() override;
    /// Each second.
    void RefreshDairlyTimeDown();
    void CloseBefore() override;

    Outlet<SceneObject> imgPro{this, "imgPro"};
    Outlet<Image> imgProValue{this, "imgProValue"};
    Outlet<SceneObject> objPro{this, "objPro"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<Text> texTip{this, "texTip"};
    Outlet<Text> texTimeCount{this, "texTimeCount"};
    Outlet<SceneObject> objItems{this, "objItems"};

protected:
    void RegisterClickEvents() override;

private:
    void RefreshStateShow();
    void RefreshProBar();
    void OnClickClose();
    void OnClickStart();
    bool isStartClicked = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
