#pragma once
#include "games/packing/screens/Screen.h"

namespace Proj_Sarn::UI::MainMenu {

/// The clock of a challenge has run out: a video gives more seconds, the fewer the longer one waits. Without one to be
/// had, it says how the level goes on.
class ReviveUI : public Screen {
public:
    void Awake() override;

    CommonGameModule::BoardHold hold;
    Outlet<Text> textAddTime{this, "textAddTime"}, textLocked{this, "textLocked"};
    Outlet<Slider> TimeSlider{this, "TimeSlider"};
    Outlet<UIVideoBtn> btnGetTimeByAD{this, "btnGetTimeByAD"};
    Outlet<Button> btnLose{this, "btnLose"}, btnGoOn{this, "btnGoOn"};
    Outlet<SceneObject> Offer{this, "Offer"}, Locked{this, "Locked"};

private:
    Routine Shrink();
    void Revive();
    void GiveUp();
    float bonusTime = 0;
};

}  // namespace Proj_Sarn::UI::MainMenu
