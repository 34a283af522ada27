#include "games/parking/flow/GameModeStates.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/LevelInitState.h"
#include "games/parking/flow/LevelResultStates.h"
#include "games/parking/street/GameManager.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

// --- its levels ---

int LevelLoop::HalfTable(int id, int rows) {
    const int half = rows / 2;
    return id <= rows ? id : half == 0 ? id - rows : half + (id - rows) % half;
}

int LevelLoop::Boss(int id, int rows) {
    if (id <= rows) return id;
    const int half = rows / 2, way = half - 5;
    if (way < 2) return rows > 0 ? (id - 1) % rows + 1 : id;  // a small table: from its beginning, not one for ever
    const int looped = half + 5 + (id - rows) % way;
    return looped == 20 || looped > rows ? rows : looped;
}

int LevelLoop::Travel(int id, int rows) { return id <= rows || rows == 0 ? id : (id - rows) % rows; }

std::string GameModeStateBase::Title() const { return LangText("1039", GetLoopLevelID(Levels().CurrentID)); }

// --- a level ---

void GameModeStateBase::OpenScreens() {
    UIModuleHelp::CloseAllWithUIWindow(facts.keeps);
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    OpenScreen();
}

UI_Name GameModeStateBase::Show(UI_Name result) {
    Levels().AwaitShowUI(result);
    return result;
}

void GameModeStateBase::GoOn() { Levels().BackToNormalLevels(); }
void GameModeStateBase::Quit() { Levels().BackToNormalLevels(); }

void GameModeStateBase::BackToRoad() {
    if (!facts.adWithResult) Levels().PopInsert(false);
}

// --- a mode's life ---

GameModeStateBase::LevelStates GameModeStateBase::NewLevelStates() {
    return {NewInitState(), New<LevelSuccessState>(*this), New<LevelFailureState>(*this),
            New<LevelCompleteState>(*this)};
}

LevelInitState* GameModeStateBase::NewInitState() { return New<LevelInitState>(*this); }

void GameModeStateBase::OnInit(Machine* machine) {
    FsmState::OnInit(machine);
    const auto isCurrent = [this, machine] { return machine->CurrentState() == this; };
    levelFsm = New<CommonGameModule::LevelMachine>(ShortClassNameOf(*this) + "levelState", isCurrent, NewLevelStates());
}

void GameModeStateBase::OnEnter(Machine* machine) {
    FsmState::OnEnter(machine);
    modeFsm = machine;
    CLog::LogByColor(0, 1, 0, 1, "GameModeFSM OnEnter GameMode:" + std::string(EnumName(facts.mode)));
    MsgDispatcher::AddEventListener(Msg::ChangeGameMode, Bind<&GameModeStateBase::OnChangeGameMode>(this));
    if (facts.report) ZephSDK::ReportManager::Instance().StartGameModel(facts.report);
}

void GameModeStateBase::OnLeave(Machine* machine, bool isShutdown) {
    FsmState::OnLeave(machine, isShutdown);
    MsgDispatcher::RemoveEventListener(Msg::ChangeGameMode, Bind<&GameModeStateBase::OnChangeGameMode>(this));
}

void GameModeStateBase::OnDestroy(Machine* machine) {
    DestroyNow(levelFsm);
    FsmState::OnDestroy(machine);
}

void GameModeStateBase::OnChangeGameMode(const Args& args) {
    if (!modeFsm || modeFsm->CurrentState() != this) return;
    const auto target = args[0].As<Tavik_MineGameModel>();
    if (target == facts.mode) return;
    if (GameManager* game = GameManager::Instance()) game->LeaveBoard();
    if (target == Tavik_MineGameModel::LevelModel) BackToRoad();
    if (const GameModeStateBase* next = modeFsm->Owner()->Find(target)) ChangeState(modeFsm.Get(), typeid(*next));
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
}

}  // namespace Proj_Tavik
