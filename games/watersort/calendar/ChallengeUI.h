#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle {
class LevelMode;
}

namespace DrombPuzzle::UI::MainMenu {

/// The way into a challenge, below the chests that its levels lead to.
class ChallengeUI : public UtilityPopUIBase {
public:
    void Awake() override;
    void CloseBefore() override;

    Outlet<SceneObject> imgPro{this, "imgPro"};
    Outlet<Image> imgProValue{this, "imgProValue"};
    Outlet<SceneObject> objPro{this, "objPro"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> objItems{this, "objItems"};

protected:
    using UtilityPopUIBase::UtilityPopUIBase;
    virtual LevelMode& Mode() const = 0;
    void RegisterClickEvents() override;
    void OnClickClose();

private:
    bool isStartClicked = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
