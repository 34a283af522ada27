#pragma once
#include "games/parking/challenges/UfoBar.h"

namespace Proj_Tavik::UI::MainMenu {

/// A boss has come. Whoever declines plays on as before.
class BossChalengeUI : public ParkingScreen {
public:
    BossChalengeUI() : ParkingScreen(EUINode::UIPopup) {}
    void OpenLater() override;

private:
    void Play();
    Outlet<SceneObject> Img_ChristmasItem{this, "Img_ChristmasItem"};
    Outlet<Text> Txt_Gold{this, "Txt_Gold"}, Txt_ChristmasNum{this, "Txt_ChristmasNum"};
    Outlet<Button> Btn_Play{this, "Btn_Play"};
    Outlet<Button> Btn_No{this, "Btn_No"};
};

/// Over the board of a boss.
class BossLevelUI : public BusMenu::UfoBar {
public:
    BossLevelUI();

protected:
    std::string Title() const override;
    bool HasUfos() const override;
};

}  // namespace Proj_Tavik::UI::MainMenu
