#pragma once
#include "common/game/BoardHold.h"
#include "games/parking/challenges/UfoBar.h"

namespace Proj_Tavik::UI::BusMenu {

/// A bus is late: whether to help it out.
class BusChallengeUI : public ParkingScreen {
public:
    BusChallengeUI() : ParkingScreen(EUINode::UIPopup) {}
    void OpenLater() override;

private:
    Outlet<Button> Btn_Play{this, "Btn_Play"}, Btn_Cancel{this, "Btn_Cancel"};
    Outlet<Text> Txt_Gold{this, "Txt_Gold"};
};

/// Over the board of a bus: it asks for help, then its time runs above it.
class BusLevelUI : public UfoBar {
public:
    BusLevelUI();
    void OpenLater() override;
    /// 0 more than two thirds of the time are left, 1 more than one, 2 less.
    static int Stage(float left, int limit) {
        return left > float(2 * limit / 3) ? 0 : left > float(limit / 3) ? 1 : 2;
    }

protected:
    std::string Title() const override;
    bool HasUfos() const override;

private:
    Routine Accompany();
    void StopAsking();
    void UpdateTimeBar();

    int limit = 0;
    bool asks = false;  // its bubble is there
    Outlet<SceneObject> Img_busDialog{this, "Img_busDialog"}, timeSlider{this, "timeSlider"}, Stages{this, "Stages"};
};

/// More UFOs for a video.
class BuyUfoUI : public ParkingScreen {
public:
    BuyUfoUI() : ParkingScreen(EUINode::UIPopup) {}
    void OpenLater() override;

private:
    CommonGameModule::BoardHold hold;
    Outlet<Button> Btn_Close{this, "Btn_Close"};
    Outlet<UIVideoBtn> Btn_BuyUFO{this, "Btn_BuyUFO"};
};

}  // namespace Proj_Tavik::UI::BusMenu
