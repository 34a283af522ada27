#pragma once
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle {
class LevelMode;
}

namespace DrombPuzzle::UI::MainMenu {

/// The way into a challenge, below the chests that its levels lead to.
class ChallengeUI : public EventPopUI {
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
    using EventPopUI::EventPopUI;
    virtual LevelMode& Mode() const = 0;
    void RegisterClickEvents() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
