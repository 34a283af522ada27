#include "games/parking/toolkit/FailScreen.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/EventListener.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"

using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int TimeReport = 7, StepReport = 8;

bool Owns(int ticket) { return Statistics::GameValue(ticket) >= 1; }
GameManager& Board() { return *GameManager::Instance(); }
LevelChance Offered() { return Board().Mode().Chance(); }

}  // namespace

FailScreen::FailScreen(const Names& names)
    : revive{this, names.revive},
      addSteps{this, names.addSteps},
      addTime{this, names.addTime},
      reviveGroup{this, names.reviveGroup},
      videoGroup{this, names.videoGroup},
      ticketGroup{this, names.ticketGroup},
      reason{this, names.reason} {}

int FailScreen::LevelID() const { return Levels().CurrentID; }

void FailScreen::OpenLater() {
    ParkingScreen::OpenLater();
    SetText(texCoinNum, ToText(User().GetGold()));
    feedAd.Show(InformationFlowRoot.Object());
    OnVideo(revive, {}, [this] { Revive(); });
    OnVideo(addSteps, {}, [this] { AddSteps(Offered().steps); });
    OnVideo(addTime, {}, [this] { AddTime(Offered().seconds); });
    OnTap(Btn_stepTicket, [this] {
        UseTicket(Stat::StepTickets, StepReport);
        AddSteps(Offered().ticketSteps);
    });
    OnTap(Btn_timeTicket, [this] {
        UseTicket(Stat::TimeTickets, TimeReport);
        AddTime(Offered().ticketSeconds);
    });
    if (GameManager::Instance()) ShowOffer();
}

void FailScreen::CloseBefore() {
    feedAd.Remove();
    ParkingScreen::CloseBefore();
}

// --- what is offered ---

void FailScreen::ShowOffer() {
    const LevelChance chance = Offered();
    SetText(Txt_AddStep, LangText("2035", chance.steps));
    SetText(Txt_addTime, LangText("2036", chance.seconds));
    SetText(Txt_stepTicket, LangText("2035", chance.ticketSteps));
    SetText(Txt_timeTicket, LangText("2036", chance.ticketSeconds));
    const ChallengeFialReason why = Board().ChallengeFailReason;
    SetText(reason, LangText("Tavik.Fail." + std::string(EnumName(why))));
    switch (why) {
        case ChallengeFialReason::OutStep:
            if (Owns(Stat::StepTickets)) return ShowChoice(ticketGroup.Get(), Btn_stepTicket.Object());
            return ShowChoice(videoGroup.Get(), addSteps.Object());
        case ChallengeFialReason::OutTime:
            if (Owns(Stat::TimeTickets)) return ShowChoice(ticketGroup.Get(), Btn_timeTicket.Object());
            return ShowChoice(videoGroup.Get(), addTime.Object());
        case ChallengeFialReason::OutLimitCount:
        case ChallengeFialReason::HitNPC: return ShowChoice(reviveGroup.Get(), revive.Object());
    }
}

void FailScreen::ShowChoice(SceneObject* group, SceneObject* button) {
    for (SceneObject* each : {reviveGroup.Get(), videoGroup.Get(), ticketGroup.Get()}) Show(each, each == group);
    for (SceneObject* each :
         {revive.Object(), addSteps.Object(), addTime.Object(), Btn_stepTicket.Object(), Btn_timeTicket.Object()})
        Show(each, each == button);
    Pulse(button);
}

/// It breathes, but holds still under the finger.
void FailScreen::Pulse(SceneObject* button) {
    if (!button) return;
    pulse = ScaleTo(button, {1.06f, 1.06f, 1}, 0.6f)
                .SetEase(Ease::InOutSine)
                .SetLoops(-1, Loop::Yoyo)
                .SetRest()
                .SetUnscaled();
    auto* finger = EventListener::Get(button);
    finger->onDown = {this, [this] { pulse.Pause(); }};
    finger->onUp = {this, [this] { pulse.Play(); }};
}

// --- another chance ---

void FailScreen::UseTicket(int ticket, int reportKind) {
    Statistics::AddEventCount(ticket, -1);
    Statistics::AddEventCount(CommonGameModule::StatisticId::ItemsSpent, ticket, 1);
    ReportMediator::ReportItemCost(reportKind, 1, int(Statistics::GameValue(ticket)));
}

void FailScreen::AddSteps(int steps) {
    Board().limits.SetSteps(steps);
    PlayOn();
}

void FailScreen::AddTime(int seconds) {
    Board().limits.SetSeconds(float(seconds));
    PlayOn();
}

void FailScreen::PlayOn() {
    CloseSelf();
    BackToLevel();
    Board().ContinueGame(true);
    ReportMediator::ReportGameRelive(LevelID());
    MsgDispatcher::SendMessage(Msg::LevelContinue);
}

void FailScreen::Revive() {
    CloseSelf();
    Board().ContinueGame(false);
    ReportMediator::ReportGameRelive(LevelID());
    MsgDispatcher::SendMessage(Msg::LevelContinue);
    Board().Revive();
    BackToLevel();
}

}  // namespace Proj_Tavik::UI::MainMenu
