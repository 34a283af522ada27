#pragma once
#include "games/watersort/screens/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// Today's level, and the chests towards which won days lead.
class EveryChallLevelUI : public UtilityPopUIBase {
public:
    void Awake() override;
    void Refresh() override;
    /// Another day has begun, or its level was won.
    void RefreshTimeShow();
    void CloseBefore() override;

    Outlet<SceneObject> imgPro{this, "imgPro"};
    Outlet<Image> imgProValue{this, "imgProValue"};
    Outlet<SceneObject> objPro{this, "objPro"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> objItems{this, "objItems"};
    Outlet<Text> texTime{this, "texTime"};
    Outlet<SceneObject> objAlreadyCom{this, "objAlreadyCom"};

protected:
    void RegisterClickEvents() override;

private:
    void RefreshProBar();
    void OnClickClose();
    void OnClickStart();
    bool isStartClicked = false;
};

/// Hangs a chest below the bar of days, where its day is.
void PlaceChest(SceneObject* bar, SceneObject* chest, int stage);

}  // namespace DrombPuzzle::UI::MainMenu
