#pragma once
#include "framework/core/Fsm.h"
#include "framework/core/MsgDispatcher.h"

namespace CommonGameModule {

/// A state that messages lead out of. What it listens to and what it has begun ends when it is left.
///
///     void OnEnter(Machine* machine) override {
///         ListeningState::OnEnter(machine);
///         GoOn<LevelFailureState>("Level_LevelFail");
///     }
template <class T>
class ListeningState : public GameFramework::Fsm::FsmState<T> {
public:
    using Machine = GameFramework::Fsm::IFsm<T>;

    void OnEnter(Machine* entered) override { machine = entered; }
    void OnLeave(Machine*, bool) override {
        for (const auto& [message, handler] : std::exchange(listeners, {}))
            GameFramework::MsgDispatcher::RemoveEventListener(message, handler);
        stay.End();
    }

protected:
    void Listen(const char* message, Delegate<const Args&> handler) {
        GameFramework::MsgDispatcher::AddEventListener(message, handler);
        listeners.emplace_back(message, std::move(handler));
    }
    template <class Next>
    void GoTo() { this->template ChangeState<Next>(machine.Get()); }
    /// The message leads to another state.
    template <class Next>
    void GoOn(const char* message) {
        Listen(message, Delegate<const Args&>(this, [this] { GoTo<Next>(); }));
    }

    Ref<Machine> machine;
    Scope stay;  // for routines, timers and callbacks that must not outlive the stay in this state

private:
    std::vector<std::pair<const char*, Delegate<const Args&>>> listeners;
};

}  // namespace CommonGameModule
