#pragma once
#include "games/parking/toolkit/LevelCover.h"

namespace Proj_Tavik::UI::MainMenu {

/// The level waits: on, settings, or over to the city.
class GamePauseUI : public LevelCover {
public:
    void OpenLater() override;
    void CloseBefore() override;

protected:
    virtual void SetCityRedDot(bool shown);
    Outlet<Image> redp_city{this, "redp_city"};

private:
    void ToCity();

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
