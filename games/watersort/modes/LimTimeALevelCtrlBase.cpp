#include "games/watersort/modes/LimTimeALevelCtrlBase.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;
using GameFramework::MsgDispatcher;

namespace {

// --- the round: nothing due > announced > to be played ---

struct DairlyLevelStateBase : GameFramework::Fsm::FsmState<LimTimeALevel> {
    using Machine = GameFramework::Fsm::IFsm<LimTimeALevel>;
    explicit DairlyLevelStateBase(LimTimeALevel& mode) : mode(mode) {}

    void OnEnter(Machine*) override { tempT = 0; }
    /// One second a step at most: who comes back after a while is told by the record how long it was.
    void OnUpdate(Machine*, float, float realElapseSeconds) override {
        if (!mode.IsOpenModel() || mode.CurTimeDown() <= 0) return;
        tempT += realElapseSeconds;
        if (tempT < 1) return;
        tempT = 0;
        --mode.Saved().curTimeDown;
        mode.RefreshDairlyTimeDown();
    }

    LimTimeALevel& mode;
    float tempT = 0;
};

struct DairlyLevelRunState;
struct DairlyLevelWaitPreState;

struct DairlyLevelPreState : DairlyLevelStateBase {
    using DairlyLevelStateBase::DairlyLevelStateBase;
    void OnEnter(Machine* machine) override {
        DairlyLevelStateBase::OnEnter(machine);
        LimTimeALevelDataBase& saved = mode.Saved();
        CLog::Log(Format("限时活动进入预热状态！！！:{0}:{1}", saved.curTimeDown, saved.curLevelIndex));
        saved.curDairlyState = DairlyState::Pre;
        mode.ResetAcitivity();
        if (saved.curTimeDown == 0)
            saved.curTimeDown = std::exchange(saved.isFirstPre, false) ? mode.FirstPreTime() : mode.PreTime();
        CLog::Log(Format("进入预热状态！！！:{0}:{1}", saved.curTimeDown, saved.curLevelIndex));
    }
    void OnUpdate(Machine* machine, float elapseSeconds, float realElapseSeconds) override;
};

struct DairlyLevelRunState : DairlyLevelStateBase {
    using DairlyLevelStateBase::DairlyLevelStateBase;
    void OnEnter(Machine* machine) override {
        DairlyLevelStateBase::OnEnter(machine);
        CLog::Log(Format("限时活动进入活动进行状态！！！：{0}", mode.CurTimeDown()));
        mode.Saved().curDairlyState = DairlyState::Run;
        if (mode.CurTimeDown() == 0) mode.Saved().curTimeDown = mode.RunTime();
        mode.StartActivity();
    }
    void OnUpdate(Machine* machine, float elapseSeconds, float realElapseSeconds) override;
};

struct DairlyLevelWaitPreState : DairlyLevelStateBase {
    using DairlyLevelStateBase::DairlyLevelStateBase;
    void OnEnter(Machine* machine) override {
        DairlyLevelStateBase::OnEnter(machine);
        CLog::Log("限时活动进入等待预热状态！！！");
        mode.Saved().curDairlyState = DairlyState::WaitPre;
        mode.Saved().curTimeDown = 0;
    }
    void OnUpdate(Machine* machine, float elapseSeconds, float realElapseSeconds) override {
        DairlyLevelStateBase::OnUpdate(machine, elapseSeconds, realElapseSeconds);
        if (!mode.LevelIsCom()) ChangeState<DairlyLevelPreState>(machine);
    }
};

void DairlyLevelPreState::OnUpdate(Machine* machine, float elapseSeconds, float realElapseSeconds) {
    DairlyLevelStateBase::OnUpdate(machine, elapseSeconds, realElapseSeconds);
    if (mode.LevelIsCom()) return ChangeState<DairlyLevelWaitPreState>(machine);
    if (mode.CurTimeDown() > 0) return mode.PreHoting();
    ChangeState<DairlyLevelRunState>(machine);
}

void DairlyLevelRunState::OnUpdate(Machine* machine, float elapseSeconds, float realElapseSeconds) {
    DairlyLevelStateBase::OnUpdate(machine, elapseSeconds, realElapseSeconds);
    if (!mode.LevelIsCom()) return mode.InActiviting();
    mode.ActivityComplete();
    ChangeState<DairlyLevelWaitPreState>(machine);
}

}  // namespace

// --- the clock ---

void LimTimeALevel::StartClock() {
    isInModelState = false;
    if (!IsOpenModel()) return;
    MsgDispatcher::AddEventListener(GameFramework::GlobalEventType::GamePause, Bind<&LimTimeALevel::OnGamePause>(this));
    Away().Return(GameClock::GetUtcTimeSpan());
    comFsmManager.DestoryFsm();
    if (IsAlreadyUnlock()) UnlockDairlyModel();
}

void LimTimeALevel::StopClock() {
    comFsmManager.DestoryFsm();
    MsgDispatcher::RemoveEventListener(GameFramework::GlobalEventType::GamePause,
                                       Bind<&LimTimeALevel::OnGamePause>(this));
}

void LimTimeALevel::UnlockDairlyModel() {
    if (!IsOpenModel()) return;
    Saved().isAlreadyUnlock = true;
    CreateDailyStateFsm();
}

void LimTimeALevel::CreateDailyStateFsm() {
    comFsmManager.Regist(
        LevelModelName, this,
        {New<DairlyLevelPreState>(*this), New<DairlyLevelRunState>(*this), New<DairlyLevelWaitPreState>(*this)});
    switch (curDairlyState()) {
        case DairlyState::Run: CLog::Log("开始进行状态"); return comFsmManager.StartState(typeid(DairlyLevelRunState));
        case DairlyState::Pre: return comFsmManager.StartState(typeid(DairlyLevelPreState));
        case DairlyState::WaitPre: return comFsmManager.StartState(typeid(DairlyLevelWaitPreState));
    }
}

void LimTimeALevel::OnGamePause(const Args& args) {
    if (!IsOpenModel()) return;
    const int64_t now = GameClock::GetUtcTimeSpan();
    if (args[0].As<bool>())
        Away().Leave(now);
    else
        Away().Return(now);
}

// --- entering ---

void LimTimeALevel::EnterModel() {
    if (!IsOpenModel()) return;
    LevelMode::EnterModel();
}

void LimTimeALevel::OnModelLevelStart() { ZephSDK::ReportManager::Instance().StartGameModel(LevelModelName); }

}  // namespace DrombPuzzle
