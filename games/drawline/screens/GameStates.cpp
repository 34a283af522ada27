#include "games/drawline/screens/GameStates.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/tools/CLog.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/level/InsertControl.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/screens/FailUI.h"
#include "games/drawline/screens/GameUI.h"
#include "games/drawline/screens/HomeUI.h"
#include "games/drawline/screens/LoadUI.h"
#include "games/drawline/screens/ReliveUI.h"
#include "sdk/managers/AdsManager.h"

using namespace GameFramework;
using namespace Proj_Quib::UI::MainMenu;

namespace Proj_Quib::GameState {

// --- what all have in common ---

void GameStateBase::OnEnter(StateOwner* fsm) {
    FsmState::OnEnter(fsm);
    CLog::LogByColor(1, 0.92156863f, 0.015686275f, 1, "进入游戏状态", fsm->CurrentStateName());
    MsgDispatcher::AddEventListener(Msg::ChangeGameState, Bind<&GameStateBase::OnChangeGameState>(this));
}

void GameStateBase::OnLeave(StateOwner* fsm, bool isShutdown) {
    FsmState::OnLeave(fsm, isShutdown);
    MsgDispatcher::RemoveEventListener(Msg::ChangeGameState, Bind<&GameStateBase::OnChangeGameState>(this));
}

void GameStateBase::OnChangeGameState(const Args& args) {
    const auto wanted = args[0].As<GameState>();
    GameStateControl* owner = machine ? machine->Owner() : nullptr;
    if (!owner) return;
    // Each attempt is reported, but one that goes on after a relive is no new one.
    if (wanted == GameState::Start && !(owner->gameState == GameState::Fail && UIModule::I().GetUI<ReliveUI>()))
        ReportControl::Instance().Report_game_start();
    if (wanted == GameState::Start) UIModule::I().Refresh<GameUI>();
    if (std::exchange(owner->gameState, wanted) == wanted) return;
    switch (wanted) {
        case GameState::Ready: return ChangeState<ReadyState>(machine.Get());
        case GameState::Start: return ChangeState<StartState>(machine.Get());
        case GameState::Victory: return ChangeState<VictoryState>(machine.Get());
        case GameState::Fail: return ChangeState<FailState>(machine.Get());
    }
}

// --- start screen ---

/// The game begins right in its level. Who goes home from a lost one finds the start screen before it.
void ReadyState::OnEnter(StateOwner* fsm) {
    GameStateBase::OnEnter(fsm);
    if (std::exchange(Levels().IsStartGame, false))
        UIModule::I().Show<HomeUI>();
    else
        UIModule::I().Show<LoadUI>();
}

// --- a level ---

void StartState::OnEnter(StateOwner* fsm) {
    GameStateBase::OnEnter(fsm);
    if (Levels().IsStartGame) UIModule::I().Show<GameUI>();  // else the start screen does it
}

void StartState::OnLeave(StateOwner* fsm, bool isShutdown) {
    ZephSDK::AdsManager::Instance().HideBanner();
    if (!isShutdown) UIModule::I().Close<GameUI>();
    GameStateBase::OnLeave(fsm, isShutdown);
}

// --- won ---

void VictoryState::OnEnter(StateOwner* fsm) {
    GameStateBase::OnEnter(fsm);
    DovTool::LogDov("已经进入游戏胜利逻辑.");
    Levels().IsWin = true;  // also where a tester's command has won it and its car still drives
    ReportControl::Instance().Report_game_complete();
    if (Levels().CurLevelId() <= 3) return Level::LevelControl::I().Display(true);
    Insert::InsertControl::I().ShowInsert(true);
    fsm->Owner()->scope.Start(ShowLater());
}

Routine VictoryState::ShowLater() {
    co_await RealSeconds(0.5f);
    if (machine && machine->CurrentState() == this) Level::LevelControl::I().Display(true);
}

void VictoryState::OnLeave(StateOwner* fsm, bool isShutdown) {
    if (!isShutdown) Level::LevelControl::I().HideResult();
    GameStateBase::OnLeave(fsm, isShutdown);
}

// --- lost ---

void FailState::OnEnter(StateOwner* fsm) {
    GameStateBase::OnEnter(fsm);
    MsgDispatcher::AddEventListener(Msg::Skip, Bind<&FailState::OfferEnds>(this));
    ZephSDK::ZephSDKManager::Instance().CheckVideoIsReady();
    reliveTime = -1;
    if (!SDKExtension::IsOpen(SDKOpenFunction::AdsVideo, false)) return void(UIModule::I().Show<FailUI>());
    reliveTime = static_cast<float>(ConfigMgr::Instance().settingConfig.reliveCD) / 100;
    UIModule::I().Show<ReliveUI>(reliveTime);
}

void FailState::OnUpdate(StateOwner* fsm, float elapseSeconds, float realElapseSeconds) {
    GameStateBase::OnUpdate(fsm, elapseSeconds, realElapseSeconds);
    if (reliveTime <= 0 || ZephSDK::AdsManager::Instance().AwaitsVideo()) return;  // it is being taken
    reliveTime -= elapseSeconds;
    if (auto* offer = UIModule::I().GetLoaded<ReliveUI>()) offer->SetReliveTime(std::max(reliveTime, 0.f));
    if (reliveTime <= 0) OfferEnds();
}

void FailState::OfferEnds() {
    reliveTime = -1;
    UIModule::I().Close<ReliveUI>();
    UIModule::I().Show<FailUI>();
}

void FailState::OnLeave(StateOwner* fsm, bool isShutdown) {
    reliveTime = -1;
    MsgDispatcher::RemoveEventListener(Msg::Skip, Bind<&FailState::OfferEnds>(this));
    GameStateBase::OnLeave(fsm, isShutdown);
}

}  // namespace Proj_Quib::GameState
