#include "games/parking/screens/results/GameLevelFailUI.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/EventListener.h"
#include "games/parking/controls/CollectKeyControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/screens/toolkit/TryOut.h"
#include "games/parking/street/GameManager.h"

using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int TimeReport = 7, StepReport = 8;

const SettingConfig& Setting() { return ConfigMgr::Instance().settingConfig; }
bool Owns(int ticket) { return Statistics::GameValue(ticket) >= 1; }
GameManager& Board() { return *GameManager::Instance(); }

}  // namespace

// --- opening ---

void GameLevelFailUI::OpenLater() {
    ParkingScreen::OpenLater();
    SetText(texCoinNum, ToText(LevelControl::I().userDataManager->GetGold()));
    feedAd.Show(InformationFlowRoot.Object());
    BindButtons();
    const bool maySkip = LevelControl::I().IsShowSkip();
    Show(btn_skipLevel, maySkip);
    if (btn_skipLevel && !maySkip) MakeLower(btn_skipLevel.Object()->Parent(), btn_skipLevel.Object()->Size().y);
    if (GameManager::Instance()) ShowOffer();
}

void GameLevelFailUI::CloseBefore() {
    feedAd.Remove();
    ParkingScreen::CloseBefore();
}

void GameLevelFailUI::BindButtons() {
    const auto video = [this](const Outlet<UIVideoBtn>& button, std::function<void()> reward) {
        OnVideo(button, [reward](bool watched) {
            if (watched) reward();
        });
    };
    video(btn_skipLevel, [this] { Skip(); });
    video(btn_revive, [this] { Revive(); });
    video(btn_levelAdd_step, [this] { AddSteps(Setting().AddNormalLevelStep); });
    video(btn_levelAdd_time, [this] { AddTime(Setting().AddNormalLevelTime); });
    OnTap(btn_tryAgain, [this] { TryAgain(); });
    OnTap(Btn_stepTicket, [this] {
        UseTicket(Stat::StepTickets, StepReport);
        AddSteps(Setting().AddChallengeLevelStep);
    });
    OnTap(Btn_timeTicket, [this] {
        UseTicket(Stat::TimeTickets, TimeReport);
        AddTime(Setting().AddChallengeLevelTime);
    });
}

// --- what is offered ---

void GameLevelFailUI::ShowOffer() {
    SetText(Txt_AddStep, LangText("2035", Setting().AddNormalLevelStep));
    SetText(Txt_addTime, LangText("2036", Setting().AddNormalLevelTime));
    SetText(Txt_stepTicket, LangText("2035", Setting().AddChallengeLevelStep));
    SetText(Txt_timeTicket, LangText("2036", Setting().AddChallengeLevelTime));
    const ChallengeFialReason reason = Board().ChallengeFailReason;
    SetText(Txt_Reason, LangText("Tavik.Fail." + std::string(EnumName(reason))));
    switch (reason) {
        case ChallengeFialReason::OutStep:
            if (Owns(Stat::StepTickets)) return ShowChoice(TicketBtn.Get(), Btn_stepTicket.Object());
            return ShowChoice(videoBtn.Get(), btn_levelAdd_step.Object());
        case ChallengeFialReason::OutTime:
            if (Owns(Stat::TimeTickets)) return ShowChoice(TicketBtn.Get(), Btn_timeTicket.Object());
            return ShowChoice(videoBtn.Get(), btn_levelAdd_time.Object());
        case ChallengeFialReason::OutLimitCount:
        case ChallengeFialReason::HitNPC: return ShowChoice(objReviveAD.Get(), btn_revive.Object());
    }
}

void GameLevelFailUI::ShowChoice(SceneObject* group, SceneObject* button) {
    for (SceneObject* each : {objReviveAD.Get(), videoBtn.Get(), TicketBtn.Get()}) Show(each, each == group);
    for (SceneObject* each : {btn_levelAdd_step.Object(), btn_levelAdd_time.Object(), Btn_stepTicket.Object(), Btn_timeTicket.Object()})
        Show(each, each == button);
    Pulse(button);
}

/// It breathes, but holds still under the finger.
void GameLevelFailUI::Pulse(SceneObject* button) {
    if (!button) return;
    pulse = ScaleTo(button, {1.06f, 1.06f, 1}, 0.6f).SetEase(Ease::InOutSine).SetLoops(-1, Loop::Yoyo).SetRest().SetUnscaled();
    auto* finger = EventListener::Get(button);
    finger->onDown = {this, [this] { pulse.Pause(); }};
    finger->onUp = {this, [this] { pulse.Play(); }};
}

// --- again, or past it ---

void GameLevelFailUI::TryAgain() {
    if (CollectKeyControl::I().IsCollecting()) {
        CollectKeyControl::I().DestroyKey();
        CollectKeyControl::I().RemoveLightKey();
    }
    LevelControl::I().ReplayLevel(true);
    CloseSelf();
}

void GameLevelFailUI::Skip() {
    CountTryOutLevel();
    CollectKeyControl::I().RemoveLightKey();
    CloseSelf();
    ReportMediator::ReportGameSkip(LevelControl::I().CurrentID);
    MsgDispatcher::SendMessage(Msg::Complete);
}

// --- another chance ---

void GameLevelFailUI::UseTicket(int ticket, int reportKind) {
    Statistics::AddEventCount(ticket, -1);
    Statistics::AddEventCount(CommonGameModule::StatisticId::ItemsSpent, ticket, 1);
    ReportMediator::ReportItemCost(reportKind, 1, int(Statistics::GameValue(ticket)));
}

/// The level's screens are there again.
void GameLevelFailUI::BackToLevel() {
    UIModuleHelp::Open("tavik_GamePlayNewUI");
    CLog::LogByColor(1, 0, 0, 1, "显示CollectKeyUI");
    if (BaseUI* keys = UIModuleHelp::Get("CollectKeyUI")) keys->SetVisible(true);
}

void GameLevelFailUI::AddSteps(int steps) {
    CloseSelf();
    Board().limits.SetSteps(steps);
    Board().ContinueGame(true);
    ReportMediator::ReportGameRelive(LevelControl::I().CurrentID);
    BackToLevel();
    MsgDispatcher::SendMessage(Msg::LevelContinue);
}

void GameLevelFailUI::AddTime(int seconds) {
    CloseSelf();
    Board().limits.SetSeconds(float(seconds));
    BackToLevel();
    Board().ContinueGame(true);
    ReportMediator::ReportGameRelive(LevelControl::I().CurrentID);
    MsgDispatcher::SendMessage(Msg::LevelContinue);
}

void GameLevelFailUI::Revive() {
    CloseSelf();
    Board().ContinueGame(false);
    ReportMediator::ReportGameRelive(LevelControl::I().CurrentID);
    MsgDispatcher::SendMessage(Msg::LevelContinue);
    Board().Revive();
    BackToLevel();
    const LevelControl& levels = LevelControl::I();
    if (levels.GetlevelID() >= Setting().UnlockCollisionLimitLevel && levels.userDataManager->CollisionLimitInterval() <= Setting().CollisionIntervalLevel)
        UIModuleHelp::Open("CollisionLimitUI", {true});
}

}  // namespace Proj_Tavik::UI::MainMenu
