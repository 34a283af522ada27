#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/screens/home/HomeCoins.h"
#include "games/watersort/screens/home/OnceFlag.h"
#include "games/watersort/sticks/screens/CircleListMono.h"
#include "games/watersort/sticks/screens/NHomeMenuUICtrl.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/NorSliderHorMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// The stick mode's home: its levels in the middle, two pages on each side. Its state lives in `NHomeMenuUICtrl`.
///
/// Opened with: whether a level was just passed, and the `NPageType` to begin with.
class HomeMenu_StickModelUI : public HomeScreen {
public:
    HomeMenu_StickModelUI() : HomeScreen(EUINode::UIWindow) {}
    void InitializeSkin() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    HomeCoins coins{this};
    void CountCoinsFrom(int before) override { coins.CountFrom(before); }
    void RefreshCoinButton() override { coins.RefreshButton(); }
    void CheckShowPopUI(bool force) override;
    void SetImgFillMask(bool show) override;
    /// The way back to the newest level, while that is out of sight.
    void RefreshBtnGotoShow(bool show, bool interactable);
    /// The mark of a first try flies to the level just passed. False where it can't.
    bool PlayOncePassLvEff();
    void GotoDrombPuzzle() override;

    Outlet<SceneObject> objAchievei{this, "objAchievei"};
    Outlet<SceneObject> objSkin{this, "objSkin"};
    Outlet<SceneObject> objHome{this, "objHome"};
    Outlet<SceneObject> objRank{this, "objRank"};
    Outlet<SceneObject> objDrombPuzzle{this, "objDrombPuzzle"};
    Outlet<CircleListMono> objMiddle{this, "objMiddle"};
    Outlet<SceneObject> objDown{this, "objDown"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnGoto{this, "btnGoto"};
    Outlet<Button> btnSetting{this, "btnSetting"};

protected:
    void InitializeComponent() override;

private:
    struct Page {
        NPageType type;
        const Outlet<SceneObject>& root;
        const Outlet<Button>& tab;
        const Outlet<SceneObject>& icon;
    };
    std::vector<Page> Pages() const;
    void OnLevelItemsLoaded();
    void OnShowTime();
    void BindButtonsAndEvents();
    void RefreshCoinShow(const Args& args) { coins.Refresh(args); }
    void RefreshBgSkin();
    void StartLevel();

    void OpenPage(NPageType type);
    void OpenSidePages();
    using HomeScreen::TurnTo;
    void TurnTo(NPageType type);
    void ClickTab(NPageType type);
    void AttachPageRoots();
    void RefreshPageShow(int number);
    void AddCoins();

    Outlet<RawImage> imgBg{this, "imgBg"};
    Outlet<SceneObject> objBgEff{this, "objBgEff"};  // on the stick mode's own background
    Outlet<SceneObject> imgfullMask{this, "imgfullMask"};
    Outlet<NorSliderHorMono> PageScrollContent{this, "PageScrollContent"};
    Outlet<MidLayoutMono> objBtnLayout{this, "objBtnLayout"};
    Outlet<SceneObject> imgSelectFlg{this, "imgSelectFlg"};
    Outlet<Button> btnArchieve{this, "btnArchieve"};
    Outlet<Button> btnSkin{this, "btnSkin"};
    Outlet<Button> btnHome{this, "btnHome"};
    Outlet<Button> btnRank{this, "btnRank"};
    Outlet<Button> btnDrombPuzzle{this, "btnDrombPuzzle"};
    Outlet<SceneObject> imgNoSelectArchieve{this, "imgNoSelectArchieve"};
    Outlet<SceneObject> imgNoSelectSkin{this, "imgNoSelectSkin"};
    Outlet<SceneObject> imgNoSelectHome{this, "imgNoSelectHome"};
    Outlet<SceneObject> imgNoSelectRank{this, "imgNoSelectRank"};
    Outlet<SceneObject> imgNoSelectDrombPuzzle{this, "imgNoSelectDrombPuzzle"};
    Outlet<SceneObject> AchiTaskRedReportDotObj{this, "AchiTaskRedReportDotObj"};
    Outlet<SceneObject> objSkinRedEff{this, "objSkinRedEff"};

    NPageType curShowPageType = NPageType::HomePage;
    OnceFlag onceFlag{this};
    Tween selectFlagTween;
    bool isLeaving = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
