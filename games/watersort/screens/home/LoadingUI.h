#pragma once
#include "framework/core/settings/Languages.h"
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Fills its bar and opens the first real screen: the home screen, or the first level for a new player.
class LoadingUI : public BaseUI {
public:
    LoadingUI() : BaseUI(EUINode::UIPopup) {}
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    /// Fills the bar quickly and closes. For a screen that opens before the bar is full.
    void CloseProAnim();
    static const char* LoadingText(ELangType language);

private:
    Routine LoadingRoutine();
    void OnLoadingOver();
    Tween FillTo(float width, float seconds);

    Tween barTween;
    float fullWidth = 0;
    bool isClosing = false;
    Outlet<SceneObject> imgProValue{this, "imgProValue"};
    Outlet<Text> texLoading{this, "texLoading"};
    Outlet<SceneObject> imgProBg{this, "imgProBg"};
};

}  // namespace DrombPuzzle::UI::MainMenu
