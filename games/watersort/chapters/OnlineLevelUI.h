#pragma once
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Announces the event of chapters: that it comes, or that it has begun. On the stick mode's home it announces pictures
/// that a level has opened there; they stay.
///
/// Opened with: whether it is still to come.
class OnlineLevelUI : public EventPopUI {
public:
    void Awake() override;
    void Refresh() override;
    void RefreshTime();

    Outlet<Text> texTitle{this, "texTitle"};
    Outlet<Text> texActivityDesc{this, "texActivityDesc"};
    Outlet<RawImage> activityIcon{this, "activityIcon"};
    Outlet<SceneObject> objFrame{this, "objFrame"};  // pictures have one
    Outlet<Text> texTime{this, "texTime"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<SceneObject> imgGuiHand{this, "imgGuiHand"};

protected:
    void RegisterClickEvents() override;

private:
    void RefreshEvent();
    void RefreshPictures();
    void ShowIcon(Texture* icon);
    void PlayGuideHandAnim();
    void GoToChapters();

    bool isPreview = false, isOfPictures = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
