#pragma once
#include "games/parking/screens/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A won challenge, boss or bus. Its gold is the player's already; that of a challenge is doubled once for a video.
class GameChallengeSuccessUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    /// The coins fly, and the game goes on. Once.
    void TakeAndGoOn(int gold);

    int addgoldNum = 0;
    bool taken = false;
    int celebration = 0;
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<Image> gold_fly_end_Img{this, "gold_fly_end_Img"};
    Outlet<Text> add_gold_Text{this, "add_gold_Text"};
    Outlet<SceneObject> add_gold{this, "add_gold"};
    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<UIVideoBtn> btn_GetDoubleWithAD{this, "btn_GetDoubleWithAD"};
};

}  // namespace Proj_Tavik::UI::MainMenu
