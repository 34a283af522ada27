#pragma once
#include "games/watersort/screens/home/HomeWithPages.h"
#include "games/watersort/sticks/screens/CircleListMono.h"
#include "games/watersort/sticks/screens/NHomeMenuUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

/// The stick mode's home: its levels in the middle, two pages on each side. Its state lives in `NHomeMenuUICtrl`.
///
/// Opened with: whether a level was just passed, and the `NPageType` to begin with.
class HomeMenu_StickModelUI : public HomeWithPages {
public:
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    void CheckShowPopUI(bool force) override;
    /// The way back to the newest level, while that is out of sight.
    void RefreshBtnGotoShow(bool show, bool interactable);
    /// The mark of a first try flies to the level just passed. False where it can't.
    bool PlayOncePassLvEff();
    void GotoDrombPuzzle() override;

    Outlet<SceneObject> objAchievei{this, "objAchievei"};
    Outlet<SceneObject> objDrombPuzzle{this, "objDrombPuzzle"};
    Outlet<CircleListMono> objMiddle{this, "objMiddle"};
    Outlet<SceneObject> objDown{this, "objDown"};

protected:
    void InitializeComponent() override;
    void RefreshBgSkin() override;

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
    void StartLevel();

    void OpenPage(NPageType type);
    void OpenSidePages();
    using HomeScreen::TurnTo;
    void TurnTo(NPageType type);
    void ClickTab(NPageType type);
    void AttachPageRoots();
    void RefreshPageShow(int number);
    void AddCoins();

    Outlet<SceneObject> objBgEff{this, "objBgEff"};  // on the stick mode's own background
    Outlet<Button> btnArchieve{this, "btnArchieve"};
    Outlet<Button> btnDrombPuzzle{this, "btnDrombPuzzle"};
    Outlet<SceneObject> imgNoSelectArchieve{this, "imgNoSelectArchieve"};
    Outlet<SceneObject> imgNoSelectDrombPuzzle{this, "imgNoSelectDrombPuzzle"};

    NPageType curShowPageType = NPageType::HomePage;
};

}  // namespace DrombPuzzle::UI::MainMenu
