#include "games/parking/flow/LevelResultStates.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/RoadMeshGenerate.h"

using namespace GameFramework;

namespace Proj_Tavik {

using M = Tavik_MineGameModel;

namespace {

constexpr const char* Cover = "GameCompleteBeforeUI";
constexpr float CoverSeconds = 1, AfterInterstitial = 0.5f;

/// Which modes offer an interstitial before their result, and what they show.
struct Result {
    M mode;
    bool interstitial;
    UI_Name won, lost;
};
constexpr Result results[] = {
    {M::LevelModel, true, UI_Name::tavik_GameComplete_01UI, UI_Name::GameLevelFailUI},
    {M::ChallengeLevelModel, false, UI_Name::GameChallengeSuccessUI, UI_Name::GameChallengeFailUI},
    {M::ChallengeHardLevelModel, false, UI_Name::GameChallengeSuccessUI, UI_Name::GameChallengeFailUI},
    {M::VChallengeLevelModel, false, UI_Name::VActivityEndUI, UI_Name::GameChallengeFailUI},
    {M::BossChallengeLevelModel, true, UI_Name::GameChallengeSuccessUI, UI_Name::BossChallengeFailUI},
    {M::BusChallengeModel, true, UI_Name::GameChallengeSuccessUI, UI_Name::BossChallengeFailUI},
    {M::TravelModel, true, UI_Name::TravelSuccessUI, UI_Name::GameChallengeFailUI},
};

const Result* ResultOf(M mode) {
    for (const Result& result : results)
        if (result.mode == mode) return &result;
    return nullptr;
}

/// A mode whose screen there isn't goes on without it: nobody is left before a board that is over.
bool ResultIsOpen(M mode, bool won) {
    const Result* result = ResultOf(mode);
    return !result || UIShowHelper::GetUI(won ? result->won : result->lost) ||
           (won && UIShowHelper::GetUI(UI_Name::tavik_GameComplete_02UI));
}

SceneObject* LevelRoot() {
    const GameManager* game = GameManager::Instance();
    return game && game->roadMeshGenerate ? game->roadMeshGenerate->GetLevelTransform() : nullptr;
}

}  // namespace

// --- won ---

void LevelSuccessState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {false});
    ReportMediator::ReportGameComplete(LevelControl::I().CurrentID);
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
    if (const Result* result = ResultOf(mode)) {
        if (mode == M::TravelModel) BoardOverlay::HideFollowers();
        if (result->interstitial) {
            LevelControl::I().PopInsert(false);
            co_await RealSeconds(AfterInterstitial);
        }
        if (mode == M::LevelModel) {
            ShowNormalResult();
        } else if (mode == M::VChallengeLevelModel) {
            const VChallengeLevelConfig* row = LevelControl::I().GetCurVChallengeConfig();
            UIShowHelper::ShowUI(result->won, "Proj_Tavik.UI.ActivityMenu", {row ? row->rewardSkinID : 0});
        } else {
            LevelControl::I().AwaitShowUI(result->won);
        }
    }
    ShowResultCover(false);
    if (!ResultIsOpen(mode, true)) GoTo(LevelState::Complete);
}

void LevelSuccessState::ShowNormalResult() {
    LevelControl& levels = LevelControl::I();
    levels.AwaitShowUI(levels.showMultiplyGoldSlider() ? UI_Name::tavik_GameComplete_02UI
                                                       : UI_Name::tavik_GameComplete_01UI);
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
    const std::string detail =
        mode == M::VChallengeLevelModel ? ToText(LevelControl::I().CurrentActivityID) : std::string();
    ReportMediator::ReportGameFail(LevelControl::I().CurrentID, detail,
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
    if (const Result* result = ResultOf(mode)) {
        if (result->interstitial) {
            LevelControl::I().PopInsert(false);
            co_await RealSeconds(AfterInterstitial);
        }
        if (mode == M::LevelModel) LevelControl::I().AddReviveCount();
        LevelControl::I().AwaitShowUI(result->lost);
    }
    ShowResultCover(false);
    // Where the window is missing, or was closed by hasty fingers without leading on, the level begins again.
    while (ResultIsOpen(mode, false)) co_await RealSeconds(1);
    LevelControl::I().ReplayLevel(true);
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
