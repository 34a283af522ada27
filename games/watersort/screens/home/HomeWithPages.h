#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/screens/home/HomeCoins.h"
#include "games/watersort/screens/home/OnceFlag.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/NorSliderHorMono.h"

namespace DrombPuzzle {
class Home;
}

namespace DrombPuzzle::UI::MainMenu {

/// What both home screens have: levels with other pages beside them, a tab for each, the purse, and the player's
/// background behind it all.
class HomeWithPages : public HomeScreen {
public:
    HomeWithPages() : HomeScreen(EUINode::UIWindow) {}
    void InitializeSkin() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;
    void SetImgFillMask(bool show) override;

    HomeCoins coins{this};
    void CountCoinsFrom(int before) override { coins.CountFrom(before); }
    void RefreshCoinButton() override { coins.RefreshButton(); }

    Outlet<SceneObject> objSkin{this, "objSkin"};
    Outlet<SceneObject> objHome{this, "objHome"};
    Outlet<SceneObject> objRank{this, "objRank"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnGoto{this, "btnGoto"};  // the way back to the newest level
    Outlet<Button> btnSetting{this, "btnSetting"};

protected:
    void InitializeComponent() override;
    virtual void RefreshBgSkin();
    /// Once the levels stand: background, purse and red dots follow what changes.
    void FollowChanges();
    void OpenSetting(Home& home);

    // --- tabs ---
    void LayOutTabs();
    /// That of the page shown has a larger picture, and the marker moves there.
    void ShowTab(SceneObject* tab, SceneObject* icon, bool isCurrent);

    Outlet<RawImage> imgBg{this, "imgBg"};
    Outlet<SceneObject> imgfullMask{this, "imgfullMask"};
    Outlet<NorSliderHorMono> PageScrollContent{this, "PageScrollContent"};
    Outlet<MidLayoutMono> objBtnLayout{this, "objBtnLayout"};
    Outlet<SceneObject> imgSelectFlg{this, "imgSelectFlg"};
    Outlet<Button> btnSkin{this, "btnSkin"};
    Outlet<Button> btnHome{this, "btnHome"};
    Outlet<Button> btnRank{this, "btnRank"};
    Outlet<SceneObject> imgNoSelectSkin{this, "imgNoSelectSkin"};
    Outlet<SceneObject> imgNoSelectHome{this, "imgNoSelectHome"};
    Outlet<SceneObject> imgNoSelectRank{this, "imgNoSelectRank"};

    OnceFlag onceFlag{this};
    bool isLeaving = false;

private:
    void RefreshCoinShow(const Args& args) { coins.Refresh(args); }

    Outlet<SceneObject> AchiTaskRedReportDotObj{this, "AchiTaskRedReportDotObj"};
    Outlet<SceneObject> objSkinRedEff{this, "objSkinRedEff"};
    Tween selectFlagTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
