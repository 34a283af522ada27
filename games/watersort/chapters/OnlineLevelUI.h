#pragma once
#include "games/watersort/screens/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// Announces the event of chapters: that it comes, or that it has begun.
///
/// Opened with: whether it is still to come.
class OnlineLevelUI : public UtilityPopUIBase {
public:
    OnlineLevelUI() : UtilityPopUIBase(EUINode::UITip) {}
    void Awake() override;
    void Refresh() override;
    void RefreshTime();
    void CloseBefore() override;

    Outlet<Text> texTitle{this, "texTitle"};
    Outlet<Text> texActivityDesc{this, "texActivityDesc"};
    Outlet<RawImage> activityIcon{this, "activityIcon"};
    Outlet<Text> texTime{this, "texTime"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<SceneObject> imgGuiHand{this, "imgGuiHand"};

protected:
    void RegisterClickEvents() override;

private:
    void PlayGuideHandAnim();
    void Leave();
    void GoToChapters();

    bool isPreview = false;
    Tween guideHandTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
