#pragma once
#include "games/watersort/calendar/ChallengeUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Today's level, and the chests towards which won days lead.
class EveryChallLevelUI : public ChallengeUI {
public:
    EveryChallLevelUI() : ChallengeUI(EUINode::UIPopup) {}
    void Refresh() override;
    /// Another day has begun, or its level was won.
    void RefreshTimeShow();

    Outlet<Text> texTime{this, "texTime"};
    Outlet<SceneObject> objAlreadyCom{this, "objAlreadyCom"};

protected:
    LevelMode& Mode() const override;
    void RegisterClickEvents() override;

private:
    void RefreshProBar();
};

/// Hangs a chest below the bar of days, where its day is.
void PlaceChest(SceneObject* bar, SceneObject* chest, int stage);

}  // namespace DrombPuzzle::UI::MainMenu
