#include "games/colourparking/flow/GameModeController.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/flow/LevelStates.h"
#include "games/colourparking/street/GameManager.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace Proj_Pelk {

// --- the controller ---

void GameModeController::Init() {
    modeFsm = GameFrameEntry::GetModule<Fsm::FsmManager>()->CreateFsm<GameModeController>(
        "GameModeControlFsm", this, {New<NormalModeState>(), New<RunningLevelModeState>()});
    modeFsm->Start<NormalModeState>();
}

void GameModeController::Dispose() { Fsm::EndMachine(modeFsm); }

GameModeStateBase* GameModeController::Current() const {
    return modeFsm ? static_cast<GameModeStateBase*>(modeFsm->CurrentState()) : nullptr;
}
Tavik_MineGameModel GameModeController::GetCurrentMode() const {
    return Current() ? Current()->Mode() : Tavik_MineGameModel::None;
}
int GameModeController::GetCurrentLoopId(int level) const {
    return Current() ? Current()->GetLoopLevelID(level) : level;
}

const LevelConfig* GameModeController::GetCurrentLevelConfig() const {
    const int level = GetCurrentLoopId(LevelControl::I().GetlevelID());
    const LevelConfig* row = ConfigMgr::Instance().dicLevel.Find(level);
    if (!row)
        CLog::Error("GetCurrentLevelConfig is null:" + ToText(level),
                    "当前模式:" + std::string(EnumName(GetCurrentMode())));
    return row;
}

int GameModeController::LoopLevel(int level, int rows, int start) {
    if (level <= rows || rows <= 0) return level;
    if (start >= rows || start < 0) return rows;  // a table that has become shorter than the loop
    const int beyond = (level - rows) % (rows - start);
    return beyond == 0 ? rows : start + beyond;
}

// --- the modes ---

int GameModeStateBase::GetLoopLevelID(int level) const {
    const ConfigMgr& tables = ConfigMgr::Instance();
    const int rows = static_cast<int>(tables.dicLevel.Count());
    const int looped = GameModeController::LoopLevel(level, rows, tables.settingConfig.Looplevel);
    CLog::LogByColor(1, 0, 0, 1, Format("loopLevelID:{0}maxLoopLevel:{1}", looped, rows));
    return looped;
}

int RunningLevelModeState::GetLoopLevelID(int level) const {
    const GameManager* game = GameManager::Instance();
    return game && game->runningGameMode != GameMode::Normal ? 1 : GameModeStateBase::GetLoopLevelID(level);
}

void GameModeStateBase::OnInit(Machine* machine) {
    FsmState::OnInit(machine);
    const auto isCurrent = [this, machine] { return machine->CurrentState() == this; };
    levelFsm =
        New<CommonGameModule::LevelMachine>(std::string(fsmName) + "levelState", isCurrent, MakeLevelStates(mode));
}

void GameModeStateBase::OnEnter(Machine* machine) {
    modeOwner = machine;
    CLog::LogByColor(0, 1, 0, 1, Format("GameModeFSM OnEnter GameMode:{0}", EnumName(mode)));
    MsgDispatcher::AddEventListener(Msg::ChangeGameMode, Bind<&GameModeStateBase::OnChangeGameMode>(this));
}

void NormalModeState::OnEnter(Machine* machine) {
    GameModeStateBase::OnEnter(machine);
    ZephSDK::ReportManager::Instance().StartGameModel(MineGameModel::LevelModel);
}

void GameModeStateBase::OnLeave(Machine*, bool) {
    MsgDispatcher::RemoveEventListener(Msg::ChangeGameMode, Bind<&GameModeStateBase::OnChangeGameMode>(this));
}

void GameModeStateBase::OnDestroy(Machine* machine) {
    DestroyNow(levelFsm);
    FsmState::OnDestroy(machine);
}

void GameModeStateBase::OnChangeGameMode(const Args& args) {
    const auto wanted = args[0].As<Tavik_MineGameModel>();
    if (!modeOwner || modeOwner->CurrentState() != this || wanted == mode) return;
    if (wanted == Tavik_MineGameModel::LevelModel) ChangeState<NormalModeState>(modeOwner.Get());
    if (wanted == Tavik_MineGameModel::RunningLevelModel) ChangeState<RunningLevelModeState>(modeOwner.Get());
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
}

}  // namespace Proj_Pelk
