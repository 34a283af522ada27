#pragma once
#include "engine/tween/Tween.h"
#include "framework/ui/UI.h"
#include "games/watersort/sticks/NHomeMenuUICtrl.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/NorSliderHorMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// The stick mode's home: its levels in the middle, two pages on each side.
///
/// Opened with: whether a level was just passed, and the `NPageType` to begin with.
class HomeMenu_StickModelUI : public BaseUI {
public:
    HomeMenu_StickModelUI() : BaseUI(EUINode::UIWindow) {}
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    void RefreshBtnGotoShow(bool show, bool interactable);

    Outlet<NorSliderHorMono> PageScrollContent{this, "PageScrollContent"};
    Outlet<SceneObject> objAchievei{this, "objAchievei"};
    Outlet<SceneObject> objSkin{this, "objSkin"};
    Outlet<SceneObject> objHome{this, "objHome"};
    Outlet<SceneObject> objRank{this, "objRank"};
    Outlet<SceneObject> objDrombPuzzle{this, "objDrombPuzzle"};
    Outlet<SceneObject> objMiddle{this, "objMiddle"};
    Outlet<MidLayoutMono> objBtnLayout{this, "objBtnLayout"};
    Outlet<SceneObject> imgSelectFlg{this, "imgSelectFlg"};
    Outlet<Button> btnArchieve{this, "btnArchieve"};
    Outlet<Button> btnSkin{this, "btnSkin"};
    Outlet<Button> btnHome{this, "btnHome"};
    Outlet<Button> btnRank{this, "btnRank"};
    Outlet<Button> btnDrombPuzzle{this, "btnDrombPuzzle"};
    Outlet<Button> btnSetting{this, "btnSetting"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnGoto{this, "btnGoto"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};

protected:
    void InitializeComponent() override;

private:
    struct Page {
        NPageType type;
        const Outlet<SceneObject>& root;
        const Outlet<Button>& tab;
    };
    std::vector<Page> Pages() const;
    void BindButtons();
    void OpenPage(const Page& page);
    void ClickTab(const Page& page);
    void AttachPageRoots();
    void RefreshPageShow(int number);

    NPageType curShowPageType = NPageType::HomePage;
    Tween selectFlagTween;
    bool isLeaving = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
