#include "games/colourparking/flow/LevelStates.h"

#include "framework/data/effects/EffectModule.h"
#include "framework/data/UserDataPrefs.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/GameModeController.h"
#include "games/colourparking/flow/InsertControl.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/flow/LevelLoader.h"
#include "games/colourparking/flow/PopUIManger.h"
#include "games/colourparking/street/AutoRun.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace GameFramework;

namespace Proj_Pelk {

namespace {
/// Tells the result at once, until the result's own screen stands.
constexpr const char* Cover = "GameCompleteBeforeUI";
}  // namespace

std::vector<LevelStateBase*> MakeLevelStates(Tavik_MineGameModel mode) {
    return {New<LevelInitState>(mode), New<LevelSuccessState>(), New<LevelFailureState>(), New<LevelCompleteState>()};
}

// --- the board is built ---

void LevelInitState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    const bool played = mode == Tavik_MineGameModel::LevelModel;
    if (played) {  // cars drive as soon as the board stands, and what is new is shown only then: it may be over before
        GoOn(Msg::LevelSuccess, LevelState::SuccessState);
        GoOn(Msg::LevelFail, LevelState::FailuerState);
        GoOn(Msg::Complete, LevelState::Complete);  // skipped by a late video
    }
    LevelControl& levels = LevelControl::I();
    ReportMediator::Instance().ReportGameStart(levels.CurrentID);
    GameManager* game = GameManager::Instance();
    if (!game) return Log::Error("There is no board to play on");
    AutoRun::Of(*game).End();
    game->ResetGameState();
    game->ResetWaitPlayers();
    game->gameMode = GameMode::Normal;
    const LevelConfig* row = levels.GetCurrentLevelConfig();
    const auto guide = [] {
        if (GameManager* board = GameManager::Instance(); board && LevelControl::I().GetlevelID() <= 1)
            board->ShowFirstGuide();
    };
    levels.levelLoader->LoadLevel(row ? row->id : levels.GetlevelID(), {}, stay.Guard([this] { EnterPlay(); }),
                                  played ? std::function<void()>(guide) : nullptr);
}

void LevelInitState::EnterPlay() {
    UIModuleHelp::CloseAllWithUIWindow("GameUI");
    BaseUI* screen = UIShowHelper::Show("GameUI");
    if (screen && screen->isInstance) screen->Refresh();  // else it comes up to date
    GameManager* game = GameManager::Instance();
    game->ContinueGame(false);
    if (mode == Tavik_MineGameModel::LevelModel)
        stay.Start(ShowNews());
    else
        AutoRun::Of(*game).Begin();
}

Routine LevelInitState::ShowNews() {
    co_await RealSeconds(0.2);
    co_await Until([] { return !CommonGameModule::BoardHold::Any(); });  // they would lie below the skins
    const auto play = stay.Guard([this] { GoTo(LevelState::StartState); });
    if (!PopUIManger::Instance().CheckEvent(PopUIRegisterType::OnLevelStart, play)) GoTo(LevelState::StartState);
}

// --- won ---

void LevelSuccessState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    ReportMediator::Instance().ReportGameComplete(LevelControl::I().CurrentID);
    GoOn(Msg::Complete, LevelState::Complete);
    SaveWin();
    const auto show = stay.Guard([this] { stay.Start(ShowVictory()); });
    if (!PopUIManger::Instance().CheckEvent(PopUIRegisterType::OnLevelSuccess, show)) stay.Start(ShowVictory());
}

/// Before anything is shown: whoever closes the app now has won all the same.
void LevelSuccessState::SaveWin() {
    LevelControl& levels = LevelControl::I();
    LevelDatamanager& record = *levels.mlevelDatamanager;
    if (Setting().CollectionUnlocklevel < levels.GetlevelID() + 1) {
        const CollectionConfig* piece = record.GetUnlockingCollectionConfig();
        if (piece) record.UnlockCollection(piece->id);
        record.SetCurUnlockingCollection(piece ? piece->id : -1);
    }
    const LevelConfig* row = levels.GetCurrentLevelConfig();
    UserDataPrefs::SetInt(LevelControl::WaitingCoins, row ? row->reward : 0);
    levels.NormalLevelComplete();
}

Routine LevelSuccessState::ShowVictory() {
    if (Ref<BaseUI> cover = UIShowHelper::Show(Cover, {true})) {
        co_await cover->Await();
        if (cover && cover->gameObject) effectId = EffectModule::I().Show(1, cover->gameObject.Get());
    }
    co_await RealSeconds(1);
    InsertControl::I().ShowInsert("Victory");
    InsertControl::I().ShowBanner();
    co_await RealSeconds(0.5);
    LevelControl::I().AwaitShowUI(UI_Name::VictoryUI);
    if (effectId != 0) EffectModule::I().Close(std::exchange(effectId, 0));
    UIModule::I().CloseForName(Cover);
}

void LevelSuccessState::OnLeave(Machine* left, bool isShutdown) {
    LevelStateBase::OnLeave(left, isShutdown);
    if (isShutdown) return;
    if (effectId != 0) EffectModule::I().Close(std::exchange(effectId, 0));
    UIModule::I().CloseForName(Cover);
}

// --- lost ---

void LevelFailureState::OnEnter(Machine* entered) {
    ReportMediator::Instance().ReportGameFail(LevelControl::I().CurrentID);
    LevelStateBase::OnEnter(entered);
    GoOn(Msg::Replay, LevelState::ReadyState);
    GoOn(Msg::LevelContinue, LevelState::StartState);
    GoOn(Msg::Complete, LevelState::Complete);
    stay.Start(ShowFailure());
}

Routine LevelFailureState::ShowFailure() {
    UIShowHelper::Show(Cover, {false});
    co_await RealSeconds(1);
    InsertControl::I().ShowInsert("Fail");
    InsertControl::I().ShowBanner();
    co_await RealSeconds(0.1);
    LevelControl::I().AwaitShowUI(UI_Name::ReliveUI);
    if (const Ref<BaseUI> offer = UIShowHelper::GetUI(UI_Name::ReliveUI)) co_await offer->Await();
    UIModule::I().CloseForName(Cover);
}

void LevelFailureState::OnLeave(Machine* left, bool isShutdown) {
    LevelStateBase::OnLeave(left, isShutdown);
    if (!isShutdown) UIModule::I().CloseForName(Cover);
}

// --- on to the next ---

void LevelCompleteState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    InsertControl::I().HideBanner();
    const auto next = stay.Guard([this] { StartNextLevel(); });
    if (!PopUIManger::Instance().CheckEvent(PopUIRegisterType::OnLevelComplete, next)) StartNextLevel();
}

void LevelCompleteState::StartNextLevel() {
    GoTo(LevelState::ReadyState);
    LevelControl::I().StartLevel();
    InsertControl::I().ShowEvalita();  // not before: the win is the player's
}

}  // namespace Proj_Pelk
