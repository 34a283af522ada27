#pragma once
#include "games/parking/toolkit/ParkingScreen.h"
#include "games/parking/toolkit/Roulette.h"

namespace Proj_Tavik::UI::MainMenu {

/// A won challenge, boss or bus. Its gold is the player's already; that of a challenge is doubled once for a video.
class GameChallengeSuccessUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;

private:
    /// What the winter's collection adds to a boss and to a challenge that is won for the first time.
    bool HasWinterItems() const;
    void ShowWinterItems();
    /// The coins fly, and the game goes on. Once.
    void TakeAndGoOn(int gold);

    int addgoldNum = 0, winterItems = 0;
    bool taken = false;
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<Image> gold_fly_end_Img{this, "gold_fly_end_Img"};
    Outlet<Text> add_gold_Text{this, "add_gold_Text"};
    Outlet<SceneObject> add_gold{this, "add_gold"};
    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<UIVideoBtn> btn_GetDoubleWithAD{this, "btn_GetDoubleWithAD"};

    Roulette roulette{this, "Txt_MutiplyNum"};
    Outlet<SceneObject> add_christmasItem{this, "add_christmasItem"}, Go_Multiply{this, "Go_Multiply"};
    Outlet<Text> add_gold_Text1{this, "add_gold_Text1"}, Txt_ChristmasNum{this, "Txt_ChristmasNum"};
    Outlet<SceneObject> ForCoins{this, "ForCoins"};  // tells the two videos apart
    Outlet<Button> btn_next{this, "btn_next"};
};

}  // namespace Proj_Tavik::UI::MainMenu
