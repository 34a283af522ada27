#pragma once
#include <span>

#include "framework/core/machines/ComFsmManager.h"
#include "framework/tools/CLog.h"

namespace DrombPuzzle {

enum class CupState : int {
    None,
    CupDown,
    CupUp,
    CupIdel,
    WaitPush,
    ParePushWater,
    PushWater,
    PushOver,
    WaitReceive,
    ReceiveWater
};

template <class T>
class ColumnState;

/// How a state is found and made.
template <class T>
struct ColumnStateKind {
    CupState state;
    const std::type_info& type;
    ColumnState<T>* (*make)(T* column);

    template <class State>
    static ColumnStateKind Of(CupState state) {
        return {state, typeid(State), [](T* column) -> ColumnState<T>* { return New<State>(column); }};
    }
};

/// What the states of tubes and of skewers have in common. Each kind of column lists its own in
/// `std::span<const ColumnStateKind<T>> StateKinds(const T*)`, the one at rest first.
template <class T>
class ColumnState : public GameFramework::Fsm::FsmState<T> {
public:
    using Machine = GameFramework::Fsm::IFsm<T>;
    ColumnState(T* column, CupState cupState) : cupState(cupState), cupItemCtrl(column) {}
    const CupState cupState;

    void OnInit(Machine* machine) final { cupStateOwner = machine; }
    void OnEnter(Machine*) final { Enter(); }
    void OnUpdate(Machine*, float, float) final {
        if (cupItemCtrl && cupItemCtrl->m_cupItem) Step();
    }
    void OnLeave(Machine*, bool isShutdown) final { Leave(isShutdown); }
    /// Nothing for the current state and for those that this kind of column doesn't know.
    void ChangeStateTo(CupState next) {
        if (!cupStateOwner || next == cupState) return;
        for (const ColumnStateKind<T>& kind : StateKinds(cupItemCtrl.Get()))
            if (kind.state == next) return this->ChangeState(cupStateOwner.Get(), kind.type);
    }

protected:
    virtual void Enter() = 0;
    virtual void Step() {}
    /// `isEnd`: the machine ends, no other state follows.
    virtual void Leave(bool /*isEnd*/) {}

    template <class... A>
    static void Note(const char* pattern, const A&... values) {
        CLog::Log(Format(pattern, values...));
    }

    Ref<T> cupItemCtrl;
    Ref<Machine> cupStateOwner;
};

/// The state machine of one column.
template <class T>
class ColumnMachine : public GameFramework::ComFsmManager<T> {
public:
    /// At rest.
    void Start(const std::string& name, T* column) {
        std::vector<GameFramework::Fsm::FsmState<T>*> states;
        for (const ColumnStateKind<T>& kind : StateKinds(column)) states.push_back(kind.make(column));
        this->Regist(name, column, states);
        this->StartState(StateKinds(column).front().type);
    }
    CupState State() const {
        const auto* state = static_cast<const ColumnState<T>*>(this->GetCurState());
        return state ? state->cupState : CupState::None;
    }
    /// Lifted, or on its way up.
    bool IsUp() const { return State() == CupState::CupUp || State() == CupState::WaitPush; }
};

}  // namespace DrombPuzzle
