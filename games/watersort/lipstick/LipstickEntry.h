#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// On the in-level screen: the buttons into the lipstick mode and back, and how many of its levels are done today.
/// All of it does nothing in processes without that mode.
class LipstickEntry {
public:
    explicit LipstickEntry(OutletOwner* screen);

    void Refresh();
    void Hide();
    void SetInteractable(bool on);
    /// The button swells, folds up, and then does what it was tapped for.
    void Enter(std::function<void()> then);
    void Exit(std::function<void()> then);
    void Stop() { fold.Stop(); }

    Outlet<Button> btnEnterLipModel, btnExitLipModel;

private:
    void Fold(Button* button, std::function<void()> then);
    std::array<Button*, 2> Buttons() const { return {btnEnterLipModel.Get(), btnExitLipModel.Get()}; }

    Outlet<SceneObject> imgEnterLipE, imgEnterLipS, objLipstickPro, imgComLipstickProV;
    Outlet<Text> texLipstickLevelPro;
    Tween fold;
};

}  // namespace DrombPuzzle::UI::MainMenu
