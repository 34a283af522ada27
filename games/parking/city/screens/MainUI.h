#pragma once
#include "games/parking/city/CityRecords.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {
class BuffBase;
}

namespace Proj_Tavik::UI::MainUI {

/// Over the city: coins, the boosts that run, those that a video gives, tasks, and the way back.
class MainUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void Refresh() override;
    void CloseBefore() override;

private:
    /// A boost for a video.
    struct Offer {
        const Outlet<GameFramework::UIVideoBtn>& button;
        StimulateType kind;
        const char *shown, *watched;  // reports
    };
    std::array<Offer, 3> Offers() const;

    void RefreshMoney();
    void RefreshBuffPanels();
    void ShowBuff(BuffType type);
    void OnBuffExecute(const Args& args);
    void OnBuffEnd(const Args& args);
    void CheckGainVideoButton();
    void CheckCoolingVideoButton();
    void CheckGoldVideoButton();
    void OnTooDear(const Args& args);
    void CheckOffer(const Offer& offer, bool wanted);
    Routine HideOffer(Ref<SceneObject> button);
    void LayoutVideoButtons();
    void StepEachFrame();
    void PulseGoldIcon();
    void RefreshTaskRedDot();

    bool goldOffered = false;
    int offerArea = 0;
    int redDot = -1;  // effect
    float shineClock = 0;
    Tween pulse;

    Outlet<Image> gold{this, "gold"};
    Outlet<Text> textGoldCount{this, "textGoldCount"};
    Outlet<SceneObject> goldIcon{this, "goldIcon"};
    Outlet<Image> buff1{this, "buff1"};
    Outlet<Image> buff2{this, "buff2"};
    Outlet<GameFramework::UIVideoBtn> btnStimulateVideo1{this, "btnStimulateVideo1"};
    Outlet<GameFramework::UIVideoBtn> btnStimulateVideo2{this, "btnStimulateVideo2"};
    Outlet<GameFramework::UIVideoBtn> btnStimulateVideo3{this, "btnStimulateVideo3"};
    Outlet<Button> btnTask{this, "btnTask"};
    Outlet<SceneObject> taskRp{this, "taskRp"};
    Outlet<Button> btnHome{this, "btnHome"};
    Outlet<Button> btnSetting{this, "btnSetting"};
    Outlet<SceneObject> Menu{this, "Menu"};  // all that can be tapped
};

}  // namespace Proj_Tavik::UI::MainUI
