#pragma once
#include "games/parking/toolkit/ParkingScreen.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik::UI::MainMenu {

/// The energy for challenges: how much there is, when the next point comes, and one for a video.
class GetMoreLivesUI : public ParkingScreen {
public:
    void OpenLater() override;
    /// How much there is, and the time until the next point. Answers whether it is full.
    static bool ShowEnergy(const Outlet<Text>& energy, const Outlet<Text>& next);
    /// "01:15", or "1:02:05" from an hour on.
    static std::string CountdownText(int seconds);

private:
    Routine Count();

    Outlet<Button> btn_clickBg{this, "btn_clickBg"};
    Outlet<Text> strength_Text{this, "strength_Text"};
    Outlet<Text> strength_Cold_Text{this, "strength_Cold_Text"};
    Outlet<UIVideoBtn> btn_video_getGold{this, "btn_video_getGold"};
    Outlet<StateComponent> State{this, "State"};
    Outlet<Button> btn_close{this, "btn_close"};
};

}  // namespace Proj_Tavik::UI::MainMenu
