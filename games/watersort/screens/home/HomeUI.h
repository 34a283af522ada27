#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A title before the home screen, where the process keeps one. Opened with: whether it is the game's first screen;
/// else it is only looked at.
class HomeUI : public BaseUI {
public:
    HomeUI() : BaseUI(EUINode::UIWindow) {}
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<RawImage> imgBg{this, "imgBg"};
    Outlet<Button> btnSetting{this, "btnSetting"};
    Outlet<Button> btnArticle{this, "btnArticle"};
    Outlet<SceneObject> objSDK{this, "objSDK"};
    Outlet<Button> btnMoreGame{this, "btnMoreGame"};
    Outlet<SceneObject> objMoreGame{this, "objMoreGame"};

protected:
    // The notice about healthy play.
    virtual void CloseAntiAddictionTip();
    virtual void ShowAntiAddictionTip();
    virtual void RefreshBgSkin();

private:
    void StartGame();
    void EnterHome();
    void OpenSetting();

    bool isStartShow = false, isLeaving = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
