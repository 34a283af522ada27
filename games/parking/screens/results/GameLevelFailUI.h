#pragma once
#include "games/parking/screens/toolkit/FeedAd.h"
#include "games/parking/screens/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A lost level: another chance for a video or a ticket, by what went wrong; once more from the start; or past it.
class GameLevelFailUI : public ParkingScreen {
public:
    void OpenLater() override;
    void CloseBefore() override;

private:
    void BindButtons();
    void ShowOffer();
    /// Of the buttons for steps, time and a revive, one is there.
    void ShowChoice(SceneObject* group, SceneObject* button);
    void Pulse(SceneObject* button);

    void UseTicket(int ticket, int reportKind);
    void TryAgain();
    void Skip();
    void Revive();
    void AddSteps(int steps);
    void AddTime(int seconds);
    void BackToLevel();

    FeedAd feedAd;
    Tween pulse;
    Outlet<Button> btn_tryAgain{this, "btn_tryAgain"};
    Outlet<UIVideoBtn> btn_skipLevel{this, "btn_skipLevel"};
    Outlet<UIVideoBtn> btn_revive{this, "btn_revive"};
    Outlet<UIVideoBtn> btn_levelAdd_step{this, "btn_levelAdd_step"};
    Outlet<UIVideoBtn> btn_levelAdd_time{this, "btn_levelAdd_time"};
    Outlet<Button> Btn_stepTicket{this, "Btn_stepTicket"};
    Outlet<Button> Btn_timeTicket{this, "Btn_timeTicket"};
    Outlet<SceneObject> objReviveAD{this, "objReviveAD"};
    Outlet<SceneObject> videoBtn{this, "videoBtn"};
    Outlet<SceneObject> TicketBtn{this, "TicketBtn"};
    Outlet<Text> Txt_AddStep{this, "Txt_AddStep"};
    Outlet<Text> Txt_addTime{this, "Txt_addTime"};
    Outlet<Text> Txt_stepTicket{this, "Txt_stepTicket"};
    Outlet<Text> Txt_timeTicket{this, "Txt_timeTicket"};
    Outlet<Text> Txt_Reason{this, "Txt_Reason"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<Image> InformationFlowRoot{this, "InformationFlowRoot"};
};

}  // namespace Proj_Tavik::UI::MainMenu
