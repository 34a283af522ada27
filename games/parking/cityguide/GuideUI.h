#pragma once
#include "games/parking/cityguide/GuideManager.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {
struct IArrowTargetMono;
}

namespace Proj_Tavik::UI::MainMenu {

/// Lies over the city while it is taught: all is dark but what to press, and the baker says what to do.
class GuideUI : public ParkingScreen {
public:
    GuideUI() : ParkingScreen(EUINode::UIAlert) {}
    void InitializeComponent() override;
    void CloseBefore() override;

    using ParkingScreen::Refresh;
    /// `target` is the first thing that the step points at, if any.
    void Refresh(const GuideData& step, const IArrowTargetMono* target);
    /// The next one comes once its target is there, which may rise where the words stand.
    void HideStep();

private:
    void ShowFinger(const GuideData& step, const IArrowTargetMono* target);
    void ShowWholeText();

    Outlet<Image> Dim{this, "Dim"};
    Outlet<SceneObject> DialogBox{this, "DialogBox"};
    Outlet<Text> txtDialog{this, "txtDialog"};
    Outlet<Image> DialogIcon{this, "DialogIcon"};
    Outlet<SceneObject> ImgFocus{this, "ImgFocus"};
    Outlet<SceneObject> clickEveryWhere{this, "clickEveryWhere"};
    Outlet<Image> imgUIOutLine{this, "imgUIOutLine"};
    Outlet<SceneObject> objEffct{this, "objEffct"};
    Tween typing;
    int effect = -1;
};

}  // namespace Proj_Tavik::UI::MainMenu
