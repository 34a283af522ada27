#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"
#include "shell/widgets/AutoLayout_M.h"

namespace DrombPuzzle::UI::MainMenu {

/// The trophy calendar as a page beside the home screen.
///
/// Opened with: the page; year and month, or -1 for the player's own.
class TrophyChall_insertUI : public BaseUI {
public:
    TrophyChall_insertUI() : TrophyChall_insertUI(EUINode::UIWindow) {}
    void Awake() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    /// Another month or day is shown.
    void RefreshChangeTab();
    /// Points at the start button.
    void StartGuide();

    Outlet<Button> btnIntro{this, "btnIntro"};
    Outlet<RawImage> imgTrophy{this, "imgTrophy"};
    Outlet<Button> btnTrophy{this, "btnTrophy"};
    Outlet<GridLayout_M> objDays{this, "objDays"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Text> texStart{this, "texStart"};
    Outlet<Text> texData{this, "texData"};
    Outlet<Image> imgPro{this, "imgPro"};
    Outlet<Text> texPro{this, "texPro"};
    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<Button> btnPre{this, "btnPre"};
    Outlet<UIVideoBtn> btnStartAD{this, "btnStartAD"};
    Outlet<SceneObject> objBtnStartAD{this, "objBtnStartAD"};
    Outlet<SceneObject> objDone{this, "objDone"};
    Outlet<SceneObject> imgGuideHand{this, "imgGuideHand"};

protected:
    explicit TrophyChall_insertUI(EUINode node) : BaseUI(node) {}
    virtual void Start();
    /// To the cups that were won.
    virtual void GoToCups();

private:
    void RefreshStartBtn();
    bool isLeaving = false;
    Tween guideTween;
};

/// The same as a popup.
class TrophyChallUI : public TrophyChall_insertUI {
public:
    TrophyChallUI() : TrophyChall_insertUI(EUINode::UITip) {}
    void Awake() override;
    void OpenLater() override;

    Outlet<SceneObject> obj{this, "obj"};
    Outlet<Button> btnExit{this, "btnExit"};

protected:
    void Start() override;
    void GoToCups() override;

private:
    void OnShown();
};

}  // namespace DrombPuzzle::UI::MainMenu
