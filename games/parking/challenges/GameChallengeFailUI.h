#pragma once
#include "games/parking/toolkit/FailScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A lost level of the modes beside the normal ones: one more chance, or an end.
class ModeFailUI : public FailScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;

protected:
    explicit ModeFailUI(const char* addTime);
    void BackToLevel() override;
    int LevelID() const override { return levelID; }

private:
    /// Each reason has its face.
    void ShowFace();
    int levelID = 0;
    Outlet<Image> emoji{this, "emoji"};
    Outlet<Button> btn_Con{this, "btn_Con"};
};

/// Of a challenge, or of a station of the journey.
class GameChallengeFailUI : public ModeFailUI {
public:
    GameChallengeFailUI() : ModeFailUI("btn_challengeAdd_time") {}
};

/// Of a boss or a bus.
class BossChallengeFailUI : public ModeFailUI {
public:
    BossChallengeFailUI() : ModeFailUI("btn_add_time") {}
};

}  // namespace Proj_Tavik::UI::MainMenu
