#include "games/parking/flow/GameModeStates.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/LevelStates.h"
#include "games/parking/street/GameManager.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

using Loop = ModeFacts::Loop;
size_t NoRows() { return 0; }
size_t LevelRows() { return Tables().dicLevel.Count(); }
size_t ChallengeRows() { return Tables().dicChallengeLevel.Count(); }
size_t BossRows() { return Tables().dicHardLevel.Count(); }

using M = Tavik_MineGameModel;
const ModeFacts normalMode{M::LevelModel, "NormalModeState", "LevelModel", Loop::HalfTable, LevelRows};
const ModeFacts challengeMode{M::ChallengeLevelModel, "ChallengeModeState", "ChallengeLevelMode", Loop::HalfTable,
                              ChallengeRows};
const ModeFacts hardMode{M::ChallengeHardLevelModel, "HardChallengeModeState", "ChallengeHardLevelMode",
                         Loop::HalfTable, ChallengeRows};
const ModeFacts bossMode{M::BossChallengeLevelModel, "BossModeState", "BossChallenge", Loop::Boss, BossRows};
const ModeFacts activityMode{M::VChallengeLevelModel, "ActivityModeState", "EventLevelMode", Loop::None, NoRows};
const ModeFacts cityMode{M::WeskelGameModel, "WeskelModeState", "WeskelGameLevelMode", Loop::None, NoRows};
const ModeFacts travelMode{M::TravelModel, "TravelModeState", "CarTravelMode", Loop::None, NoRows};
const ModeFacts busMode{M::BusChallengeModel, "BusChallengeState", "BusChallenge", Loop::None, NoRows};
const ModeFacts autoRunMode{M::RunningLevelModel, "RunningLevelModeState", nullptr, Loop::AutoRun, NoRows};

/// A level that plays itself comes from the tables of another mode.
int AutoRunLoop(int id) {
    const auto told = [](const char* mode, int looped) {
        CLog::LogByColor(1, 0, 0, 1, Format("{0}_loopLevelID:{1}", mode, looped));
        return looped;
    };
    const GameManager* game = GameManager::Instance();
    switch (game ? game->runningGameMode : GameMode::Normal) {
        case GameMode::Normal: return told("Normal", LevelLoop::HalfTable(id, int(LevelRows())));
        case GameMode::ChallengeNormal:
        case GameMode::ChallengeHard: return told("ChallengeNormal", LevelLoop::HalfTable(id, int(ChallengeRows())));
        case GameMode::BossChallenge: return told("BossChallenge", LevelLoop::Boss(id, int(BossRows())));
        case GameMode::TravelModel:
            return told("TravelModel", LevelLoop::Travel(id, int(Tables().dicTravelLevel.Count())));
        default: return 1;
    }
}

}  // namespace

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

int GameModeStateBase::GetLoopLevelID(int id) const {
    const int rows = int(facts.rows());
    int looped = id;
    switch (facts.loop) {
        case Loop::None: return id;
        case Loop::HalfTable: looped = LevelLoop::HalfTable(id, rows); break;
        case Loop::AutoRun: looped = AutoRunLoop(id); break;
        case Loop::Boss:
            looped = LevelLoop::Boss(id, rows);
            CLog::LogByColor(1, 0, 0, 1,
                             Format("GetLoopEasyHardLevelID,curId:{0},loopID:{1},maxLoopLevel:{2}", id, looped, rows));
            return looped;
    }
    if (facts.mode == M::LevelModel) CLog::LogByColor(1, 0, 0, 1, Format("loopLevelID:{0}", looped));
    return looped;
}

// --- a mode's life ---

void GameModeStateBase::OnInit(Machine* machine) {
    FsmState::OnInit(machine);
    const auto isCurrent = [this, machine] { return machine->CurrentState() == this; };
    levelFsm = New<CommonGameModule::LevelMachine>(std::string(facts.fsmName) + "levelState", isCurrent,
                                                   MakeLevelStates(facts.mode));
}

void GameModeStateBase::OnEnter(Machine* machine) {
    FsmState::OnEnter(machine);
    modeFsm = machine;
    CLog::LogByColor(0, 1, 0, 1, "GameModeFSM OnEnter GameMode:" + std::string(EnumName(facts.mode)));
    MsgDispatcher::AddEventListener(Msg::ChangeGameMode, Bind<&GameModeStateBase::OnChangeGameMode>(this));
    if (facts.report)
        ZephSDK::ReportManager::Instance().StartGameModel(facts.report);
    else
        CLog::LogByColor(1, 0, 0, 1, "RunningLevelModeState_OnEnter");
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
    GameManager* game = GameManager::Instance();
    if (game) game->LeaveBoard();
    switch (target) {
        case M::LevelModel:
            if (facts.mode != M::WeskelGameModel && facts.mode != M::BossChallengeLevelModel &&
                facts.mode != M::BusChallengeModel)
                LevelControl::I().PopInsert(false);
            if (facts.mode == M::TravelModel && game) game->ChangeCamera(false);
            ChangeState<NormalModeState>(modeFsm.Get());
            break;
        case M::ChallengeLevelModel: ChangeState<ChallengeModeState>(modeFsm.Get()); break;
        case M::ChallengeHardLevelModel: ChangeState<HardChallengeModeState>(modeFsm.Get()); break;
        case M::WeskelGameModel: ChangeState<WeskelModeState>(modeFsm.Get()); break;
        case M::VChallengeLevelModel: ChangeState<ActivityModeState>(modeFsm.Get()); break;
        case M::BossChallengeLevelModel: ChangeState<BossModeState>(modeFsm.Get()); break;
        case M::TravelModel:
            ChangeState<TravelModeState>(modeFsm.Get());
            LevelControl::I().PopInsert(false);
            break;
        case M::BusChallengeModel: ChangeState<BusChallengeState>(modeFsm.Get()); break;
        case M::RunningLevelModel: ChangeState<RunningLevelModeState>(modeFsm.Get()); break;
        case M::None: break;
    }
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
}

// --- the controller ---

void GameModeController::Init() {
    auto* machines = GameFrameEntry::GetModule<Fsm::FsmManager>();
    modeFsm = machines->CreateFsm<GameModeController>(
        "GameModeControlFsm", this,
        {New<NormalModeState>(normalMode), New<ChallengeModeState>(challengeMode),
         New<HardChallengeModeState>(hardMode), New<BossModeState>(bossMode), New<ActivityModeState>(activityMode),
         New<WeskelModeState>(cityMode), New<TravelModeState>(travelMode), New<BusChallengeState>(busMode),
         New<RunningLevelModeState>(autoRunMode)});
    modeFsm->Start<NormalModeState>();
}

void GameModeController::Dispose() { Fsm::EndMachine(modeFsm); }

GameModeStateBase* GameModeController::Current() const {
    return modeFsm ? static_cast<GameModeStateBase*>(modeFsm->CurrentState()) : nullptr;
}

Tavik_MineGameModel GameModeController::GetCurrentMode() const { return Current() ? Current()->Mode() : M::None; }
int GameModeController::GetCurrentLoopId(int id) const { return Current() ? Current()->GetLoopLevelID(id) : id; }
int GameModeController::GetBossModeLoopId(int id) const {
    return modeFsm ? modeFsm->GetState<BossModeState>()->GetLoopLevelID(id) : id;
}

const LevelConfig* GameModeController::GetCurrentLevelConfig() const {
    if (const M mode = GetCurrentMode(); mode == M::LevelModel || mode == M::RunningLevelModel)
        return Tables().dicLevel.Find(GetCurrentLoopId(LevelControl::I().GetlevelID()));
    Log::Error("GetCurrentLevelConfig is null:0");
    return nullptr;
}

const VChallengeLevelConfig* GameModeController::GetCurVChallengeConfig() const {
    return GetCurrentMode() == M::VChallengeLevelModel ? Tables().dicVChallengeLevel.Find(LevelControl::I().CurrentID)
                                                       : nullptr;
}

const ChallengeLevelConfig* GameModeController::GetCurChallengeConfig() const {
    const M mode = GetCurrentMode();
    const bool challenge = mode == M::ChallengeLevelModel || mode == M::ChallengeHardLevelModel;
    return challenge ? Tables().dicChallengeLevel.Find(GetCurrentLoopId(LevelControl::I().CurrentID)) : nullptr;
}

}  // namespace Proj_Tavik
