#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Over the map of the journey: how far the next city is, and the way into the next station.
class CarTravelUI : public ParkingScreen {
public:
    /// Leads here from the road of levels.
    static void Enter();
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    void ShowMap();
    void OnHideTravelUI();
    void OnShowTravelUI();
    void ShowRoute();
    void ShowStart();
    void ToCurrentStation();
    void OnSpendStartClick();
    void StartStation();

    bool shown = false;
    Outlet<SceneObject> Content{this, "Content"};
    Outlet<Button> btn_cancel{this, "btn_cancel"};
    Outlet<Button> btn_curStation{this, "btn_curStation"};
    Outlet<Button> btn_postCard{this, "btn_postCard"};
    Outlet<Button> btn_spendToStart{this, "btn_spendToStart"};
    Outlet<UIVideoBtn> btn_watchToStart{this, "btn_watchToStart"};
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<Text> Txt_spendGold{this, "Txt_spendGold"};
    Outlet<SceneObject> Goal{this, "Goal"};
    Outlet<Text> Txt_nextStation{this, "Txt_nextStation"};
    Outlet<Text> Txt_percent{this, "Txt_percent"};
    Outlet<Image> TravelSlider{this, "TravelSlider"};
    Outlet<Image> curCountry{this, "curCountry"}, nextCountry{this, "nextCountry"};
    Outlet<SceneObject> Img_postCardRP{this, "Img_postCardRP"};
};

}  // namespace Proj_Tavik::UI::MainMenu
