#pragma once
#include "games/watersort/services/ModeUnlockPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// How the trophy calendar is played, with the cup of this month.
class TrophyChaIntroUI : public UtilityPopUIBase {
public:
    TrophyChaIntroUI() : UtilityPopUIBase(EUINode::UITip) {}
    void Awake() override;
    void CloseBefore() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<RawImage> imgTrophy{this, "imgTrophy"};

protected:
    void RegisterClickEvents() override;

private:
    void Leave();
    void GoOnGuide();
};

/// A cup that was won. Opened with its year and month.
class TrophyIntroUI : public EventPopUI {
public:
    void Awake() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<RawImage> imgTrophy{this, "imgTrophy"};
    Outlet<Text> texGetTime{this, "texGetTime"};

protected:
    void RegisterClickEvents() override;
};

class TrophyChallUnlockPopUI : public ModeUnlockPopUI {
public:
    Outlet<SceneObject> imgTrophy{this, "imgTrophy"};

private:
    void Unlock() override;
    void OnRead() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
