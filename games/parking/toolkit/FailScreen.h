#pragma once
#include "games/parking/toolkit/FeedAd.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// What the windows of lost levels share: one more chance, by what went wrong, for a video or for a ticket that the
/// player has.
class FailScreen : public ParkingScreen {
public:
    void OpenLater() override;
    void CloseBefore() override;

protected:
    /// How the parts are named that differ. A button's group is what hides together.
    struct Names {
        const char *revive, *reviveGroup, *addSteps, *addTime, *videoGroup, *ticketGroup, *reason;
    };
    explicit FailScreen(const Names& names);

    /// The level's own screens are there again.
    virtual void BackToLevel() = 0;
    /// The level that is reported.
    virtual int LevelID() const;

    virtual void Revive();

    Outlet<UIVideoBtn> revive, addSteps, addTime;
    Outlet<SceneObject> reviveGroup, videoGroup, ticketGroup;
    Outlet<Text> reason;
    Outlet<Button> Btn_stepTicket{this, "Btn_stepTicket"};
    Outlet<Button> Btn_timeTicket{this, "Btn_timeTicket"};
    Outlet<Text> Txt_AddStep{this, "Txt_AddStep"};
    Outlet<Text> Txt_addTime{this, "Txt_addTime"};
    Outlet<Text> Txt_stepTicket{this, "Txt_stepTicket"};
    Outlet<Text> Txt_timeTicket{this, "Txt_timeTicket"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<Image> InformationFlowRoot{this, "InformationFlowRoot"};

private:
    void ShowOffer();
    /// Of the buttons for steps, time and a revive, one is there.
    void ShowChoice(SceneObject* group, SceneObject* button);
    void Pulse(SceneObject* button);
    void UseTicket(int ticket, int reportKind);
    void AddSteps(int steps);
    void AddTime(int seconds);
    void PlayOn();

    FeedAd feedAd;
    Tween pulse;
};

}  // namespace Proj_Tavik::UI::MainMenu
