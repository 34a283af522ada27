#pragma once
#include "framework/core/machines/Fsm.h"

namespace CommonGameModule {

enum class LevelState : int { WaitState, ReadyState, InitState, StartState, SuccessState, FailuerState, Complete };

class LevelMachine;

/// One state of a level. What it listens to and what it has begun ends when it is left.
class LevelStateBase : public GameFramework::Fsm::FsmState<LevelMachine> {
public:
    using Machine = GameFramework::Fsm::IFsm<LevelMachine>;

    explicit LevelStateBase(LevelState kind) : kind(kind) {}
    const LevelState kind;

    void OnEnter(Machine* entered) override;
    void OnLeave(Machine* left, bool isShutdown) override;

protected:
    void GoTo(LevelState next);
    /// The message leads there.
    void GoOn(const char* message, LevelState next) {
        Listen(message, [this, next] { GoTo(next); });
    }
    Scope stay;  // for routines, timers and callbacks that must not outlive the stay in this state

private:
    void Listen(const char* message, std::function<void()> action);
    std::vector<std::pair<const char*, Delegate<const Args&>>> listeners;
    Ref<Machine> machine;
};

/// The level can begin.
class LevelReadyState : public LevelStateBase {
public:
    LevelReadyState() : LevelStateBase(LevelState::ReadyState) {}
    void OnEnter(Machine* entered) override;
};

/// Follows the levels of one mode of a game, each from its start to its result. The machines of all modes run side by
/// side; "ResetLevelState" brings that of the current mode to Ready and all others to Wait.
///
///     Ready -> Init -> Start -> Success -> Complete -> Ready of the next level
///                        ^----- Failure (revived)
class LevelMachine : public Object {
public:
    /// Takes over the game's own states: Init, Success, Failure and Complete, and Ready where it does more.
    LevelMachine(const std::string& name, std::function<bool()> isCurrent, const std::vector<LevelStateBase*>& own);
    bool IsCurrent() const { return isCurrent(); }
    const LevelStateBase& State(LevelState kind) const { return *states[size_t(kind)]; }

protected:
    void OnDestroyed() override;

private:
    std::function<bool()> isCurrent;
    std::array<LevelStateBase*, 7> states{};  // by their kind; the machine's
    Ref<LevelStateBase::Machine> fsm;
};

}  // namespace CommonGameModule
