#pragma once
#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/Fsm.h"
#include "framework/core/pools/SteadyList.h"

namespace GameFramework::Fsm {

/// Makes, finds, steps and ends the state machines. One owner class may have one machine without a name and one for
/// each name. Usual start of an owner that may be restarted:
///
///     fsms->DestroyFsm<Tube>(name);
///     fsm = fsms->CreateFsm<Tube>(name, this, {New<IdleState>(), New<PourState>()});
///     fsm->Start<IdleState>();
class FsmManager final : public GameFrameModule {
public:
    int Priority() const override { return ModulePriority::FsmPriority; }
    void Init(const Args&) override { InitOver(); }
    /// In the order of making; machines made meanwhile are stepped in the same frame.
    void UpdateModule(float elapseSeconds, float realElapseSeconds) override;
    void Shutdown() override;

    int Count() const { return static_cast<int>(fsms.Count()); }
    std::vector<FsmBase*> GetAllFsms() const { return fsms.All(); }

    template <class T>
    bool HasFsm(std::string_view name = {}) const {
        return Find(IFsm<T>::NameOf(name));
    }
    template <class T>
    IFsm<T>* GetFsm(std::string_view name = {}) const {
        return static_cast<IFsm<T>*>(Find(IFsm<T>::NameOf(name)));
    }

    /// Takes the states over, also when it throws. Keep the result as a `Ref`.
    template <class T>
    IFsm<T>* CreateFsm(T* owner, const std::vector<FsmState<T>*>& states) {
        return CreateFsm<T>({}, owner, states);
    }
    template <class T>
    IFsm<T>* CreateFsm(std::string_view name, T* owner, const std::vector<FsmState<T>*>& states) {
        if (HasFsm<T>(name)) {
            for (FsmState<T>* state : states) DestroyNow(state);
            throw GameFrameworkException("Already exist FSM '" + IFsm<T>::NameOf(name) + "'.");
        }
        auto* fsm = New<IFsm<T>>(name, owner, states);
        fsms.Add(fsm);
        return fsm;
    }

    /// False when there is none.
    template <class T>
    bool DestroyFsm(std::string_view name = {}) {
        return Destroy(IFsm<T>::NameOf(name));
    }
    template <class T>
    bool DestroyFsm(IFsm<T>* fsm) {
        if (!fsm) throw GameFrameworkException("FSM is invalid.");
        return Destroy(fsm->FullName());
    }

private:
    FsmBase* Find(const std::string& fullName) const;
    bool Destroy(const std::string& fullName);

    SteadyList<FsmBase> fsms;
};

/// How an owner ends the machine that it keeps. The module may have ended before, and has taken it along.
template <class T>
void EndMachine(Ref<IFsm<T>>& machine) {
    auto* machines = GameFrameEntry::HaveModule<FsmManager>();
    if (IFsm<T>* ended = std::exchange(machine, nullptr).Get(); ended && machines) machines->DestroyFsm(ended);
}

}  // namespace GameFramework::Fsm
