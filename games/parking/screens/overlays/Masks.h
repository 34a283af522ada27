#pragma once
#include "common/game/BoardHold.h"
#include "games/parking/street/SceneCurtain.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Holds back all taps between `Msg::ShowMaskView` and `Msg::HideMaskView`. Open as long as the game runs.
class MaskViewUI : public ParkingScreen {
public:
    MaskViewUI() : ParkingScreen(EUINode::UITip) {}
    void OpenLater() override;
    bool isShow = false;

private:
    void SetShown(bool shown);
    Outlet<Image> mask{this, "mask"};
};

/// Holds back all taps while it is open.
class MaskUI : public ParkingScreen {
public:
    MaskUI() : ParkingScreen(EUINode::UIMessage) {}
};

/// Hides the board while another one is built. Open as long as the game runs; dark at first unless its argument is
/// false.
class SceneSwitchUI : public ParkingScreen, public SceneCurtain {
public:
    SceneSwitchUI() : ParkingScreen(EUINode::UIMain) {}
    void InitializeComponent() override;
    void Dispose() override;

    void SetDark();
    Tween DoSceneDark() override { return FadeTo(1, "DoSceneDark"); }
    Tween DoSceneLight() override { return FadeTo(0, "DoSceneLight"); }

private:
    Tween FadeTo(float alpha, const char* name);
    Outlet<Image> switchBg{this, "switchBg"};
    Tween fade;
};

/// The level waits for a tap after an advertisement.
class WhiteMaskUI : public ParkingScreen {
public:
    WhiteMaskUI() : ParkingScreen(EUINode::UITip) {}
    void InitializeComponent() override;
    void OpenLater() override;

private:
    CommonGameModule::BoardHold hold;
    Outlet<Button> bg{this, "bg"};
};

}  // namespace Proj_Tavik::UI::MainMenu
