#pragma once
#include "games/parking/street/LevelHold.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// The level waits: on, settings, or over to the city.
class GamePauseUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;
    void Dispose() override;

protected:
    virtual void SetCityRedDot(bool shown);
    Outlet<Image> redp_city{this, "redp_city"};

private:
    void Continue();
    void ToCity();
    /// An empty board is already won, or lies under the city: there is nothing to freeze.
    static bool LevelRuns();

    std::optional<LevelHold> hold{std::in_place};
    int redDot = -1;  // effect
    Outlet<Button> btn_continue{this, "btn_continue"};
    Outlet<Text> continueText{this, "continueText"};
    Outlet<Button> btn_Setting{this, "btn_Setting"};
    Outlet<Button> btn_city{this, "btn_city"};
    Outlet<SceneObject> gold{this, "gold"};
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<Image> logo{this, "logo"};
};

class GamePauseNewUI : public GamePauseUI {
protected:
    void SetCityRedDot(bool shown) override { Show(redp_city, shown); }
};

}  // namespace Proj_Tavik::UI::MainMenu
