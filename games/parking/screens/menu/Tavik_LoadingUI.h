#pragma once
#include "framework/core/settings/Languages.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A car drives along as the game gets ready; when it arrives, the first level starts.
class Tavik_LoadingUI : public ParkingScreen {
public:
    Tavik_LoadingUI() : ParkingScreen(EUINode::UIAlert) {}
    void InitializeComponent() override;
    void OpenLater() override;

    static const char* LoadingText(ELangType language);

private:
    /// One more part of the work is done; all parts add up to 1.
    void LoadingProAnim(const Args& args);
    void CarHasArrived();
    void StartFirstLevel();
    void FadeAway();

    float progress = 0;
    float endPosX = 0;  // of the car, at the end of its way
    bool lastAnim = false, finished = false;
    Tween carDrives;

    Outlet<Image> logo{this, "logo"};
    Outlet<Image> imgSlider{this, "imgSlider"};
    Outlet<Image> imgCar{this, "imgCar"};
    Outlet<Image> ImageProgress{this, "ImageProgress"};
    Outlet<Text> texLoading{this, "texLoading"};
    Outlet<SceneObject> MainUIPart{this, "MainUIPart"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnSetting{this, "btnSetting"};
};

}  // namespace Proj_Tavik::UI::MainMenu
