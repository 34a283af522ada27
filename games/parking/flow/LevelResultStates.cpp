#include "games/parking/flow/LevelResultStates.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/effects/EffectModule.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/RoadMeshGenerate.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

constexpr const char* Cover = "GameCompleteBeforeUI";
constexpr float CoverSeconds = 1, AfterInterstitial = 0.5f;

SceneObject* LevelRoot() {
    const GameManager* game = GameManager::Instance();
    return game && game->roadMeshGenerate ? game->roadMeshGenerate->GetLevelTransform() : nullptr;
}

}  // namespace

// --- won ---

void LevelSuccessState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {false});
    ReportMediator::ReportGameComplete(Levels().CurrentID);
    GoOn(Msg::Complete, LevelState::Complete);
    const auto show = stay.Guard([this] { stay.Start(ShowSuccessResult()); });
    if (!PopUIManger::CheckEvent(PopUIRegisterType::OnLevelSuccess, show)) stay.Start(ShowSuccessResult());
}

void LevelSuccessState::OnLeave(Machine* left, bool isShutdown) {
    LevelStateBase::OnLeave(left, isShutdown);
    if (covered && !isShutdown) ShowResultCover(false);
}

Routine LevelSuccessState::ShowSuccessResult() {
    ShowResultCover(true);
    co_await RealSeconds(CoverSeconds);
    if (mode.facts.adWithResult) {
        Levels().PopInsert(false);
        co_await RealSeconds(AfterInterstitial);
    }
    const UI_Name result = mode.ShowWon();
    ShowResultCover(false);
    // Where the window is missing it goes on without: nobody is left before a board that is over.
    if (!UIShowHelper::GetUI(result)) GoTo(LevelState::Complete);
}

void LevelSuccessState::ShowResultCover(bool show) {
    covered = show;
    if (show) {
        BaseUI* cover = UIModuleHelp::Open(Cover, {true});
        resultEffectId = EffectModule::I().Show(5, cover ? cover->gameObject.Get() : nullptr);
    } else {
        if (resultEffectId != 0) EffectModule::I().Close(std::exchange(resultEffectId, 0));
        UIModuleHelp::Close(Cover);
    }
}

// --- lost ---

void LevelFailureState::OnEnter(Machine* entered) {
    const GameManager* game = GameManager::Instance();
    ReportMediator::ReportGameFail(Levels().CurrentID, mode.LossDetail(),
                                   game ? std::string(EnumName(game->ChallengeFailReason)) : std::string());
    LevelStateBase::OnEnter(entered);
    MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {false});
    GoOn(Msg::Replay, LevelState::ReadyState);
    GoOn(Msg::LevelContinue, LevelState::StartState);
    GoOn(Msg::LevelSuccess, LevelState::SuccessState);  // more steps for a board that had emptied already
    GoOn(Msg::Complete, LevelState::Complete);
    stay.Start(ShowFailResult());
}

void LevelFailureState::OnLeave(Machine* left, bool isShutdown) {
    LevelStateBase::OnLeave(left, isShutdown);
    if (covered && !isShutdown) ShowResultCover(false);
}

Routine LevelFailureState::ShowFailResult() {
    ShowResultCover(true);
    co_await RealSeconds(CoverSeconds);
    if (mode.facts.adWithResult) {
        Levels().PopInsert(false);
        co_await RealSeconds(AfterInterstitial);
    }
    const UI_Name result = mode.ShowLost();
    ShowResultCover(false);
    // Where the window is missing, or was closed by hasty fingers without leading on, the level begins again.
    while (UIShowHelper::GetUI(result)) co_await RealSeconds(1);
    Levels().ReplayLevel(true);
}

void LevelFailureState::ShowResultCover(bool show) {
    covered = show;
    if (show) {
        UIModuleHelp::Open(Cover, {false});
        MsgDispatcher::SendMessage(Msg::OnExplodeEff);
    } else {
        UIModuleHelp::Close(Cover);
    }
    if (SceneObject* root = LevelRoot()) root->SetActive(!show);
    if (!show) MsgDispatcher::SendMessage(Msg::CloseHideCarEff);
}

}  // namespace Proj_Tavik
