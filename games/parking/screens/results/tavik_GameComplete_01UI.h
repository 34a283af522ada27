#pragma once
#include "games/parking/screens/results/GameCompleteUI.h"

namespace Proj_Tavik::UI::MainMenu {

/// The plain result: the gold is the player's at once. After certain levels it leads into the city or to the travels.
class tavik_GameComplete_01UI : public GameCompleteUI {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

protected:
    void ShowContinue() override;

private:
    struct Announced {
        bool city = false, travel = false;
        bool Any() const { return city || travel; }
    };
    Announced TakeAnnouncement() const;
    void Announce();
    void ShowCityUnlock();
    void ShowTravelUnlock();
    void PlaceBoth();
    void EnterCity();
    void EnterTravel();

    Announced announced;
    int shine = 0;  // effect on the city's icon
    Outlet<Button> btn_continue{this, "btn_continue"};
    Outlet<Button> btn_continue01{this, "btn_continue01"};
    Outlet<SceneObject> objUnlockWeskelBtn{this, "objUnlockWeskelBtn"};
    Outlet<Button> btnEnterWeskel{this, "btnEnterWeskel"};
    Outlet<Button> btnEnterTravel{this, "btnEnterTravel"};
    Outlet<Image> imgWeskelIcon{this, "imgWeskelIcon"};
    Outlet<Image> ImgTravelIcon{this, "ImgTravelIcon"};
};

}  // namespace Proj_Tavik::UI::MainMenu
