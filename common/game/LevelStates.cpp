#include "common/game/LevelStates.h"

#include "common/game/LevelMsg.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"

using namespace GameFramework;

namespace CommonGameModule {

void LevelStateBase::OnEnter(Machine* entered) {
    machine = entered;
    Listen(LevelMsg::ResetLevelState,
           [this] { GoTo(machine->Owner()->IsCurrent() ? LevelState::ReadyState : LevelState::WaitState); });
}

void LevelStateBase::OnLeave(Machine*, bool) {
    for (const auto& [message, handler] : std::exchange(listeners, {}))
        MsgDispatcher::RemoveEventListener(message, handler);
    stay.End();
}

void LevelStateBase::Listen(const char* message, std::function<void()> action) {
    listeners.emplace_back(message, Delegate<const Args&>(this, std::move(action)));
    MsgDispatcher::AddEventListener(message, listeners.back().second);
}

void LevelStateBase::GoTo(LevelState next) {
    const LevelStateBase& state = machine->Owner()->State(next);
    ChangeState(machine.Get(), typeid(state));
}

void LevelReadyState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    GoOn(LevelMsg::StartLevelInit, LevelState::InitState);
}

namespace {

class LevelWaitState final : public LevelStateBase {
public:
    LevelWaitState() : LevelStateBase(LevelState::WaitState) {}
};

/// The player plays.
class LevelStartState final : public LevelStateBase {
public:
    LevelStartState() : LevelStateBase(LevelState::StartState) {}
    void OnEnter(Machine* entered) override {
        LevelStateBase::OnEnter(entered);
        GoOn(LevelMsg::Replay, LevelState::ReadyState);
        GoOn(LevelMsg::LevelFail, LevelState::FailuerState);
        GoOn(LevelMsg::LevelSuccess, LevelState::SuccessState);
        GoOn(LevelMsg::Complete, LevelState::Complete);
        CLog::LogByColor(1, 0, 0, 1, "LevelStartState_OnEnter");
    }
};

}  // namespace

LevelMachine::LevelMachine(const std::string& name, std::function<bool()> isCurrent,
                           const std::vector<LevelStateBase*>& own)
    : isCurrent(std::move(isCurrent)) {
    for (LevelStateBase* state : own) states[size_t(state->kind)] = state;
    LevelStateBase*& ready = states[size_t(LevelState::ReadyState)];
    if (!ready) ready = New<LevelReadyState>();
    states[size_t(LevelState::WaitState)] = New<LevelWaitState>();
    states[size_t(LevelState::StartState)] = New<LevelStartState>();
    fsm = GameFrameEntry::GetModule<Fsm::FsmManager>()->CreateFsm<LevelMachine>(name, this,
                                                                                {states.begin(), states.end()});
    fsm->Start<LevelWaitState>();
}

void LevelMachine::OnDestroyed() { Fsm::EndMachine(fsm); }

}  // namespace CommonGameModule
