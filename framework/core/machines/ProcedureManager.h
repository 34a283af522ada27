#pragma once
#include "framework/core/machines/FsmManager.h"

namespace GameFramework::Procedure {

class ProcedureBase;

/// What a procedure sees of its manager; also the owner of the procedures' state machine.
class IProcedureManager {
public:
    virtual ~IProcedureManager() = default;
    /// All throw before `Register`.
    virtual ProcedureBase* CurrentProcedure() const = 0;
    virtual float CurrentProcedureTime() const = 0;
    virtual void StartProcedure(const std::type_info& procedureType) = 0;
    virtual ProcedureBase* GetProcedure(const std::type_info& procedureType) const = 0;
    bool HasProcedure(const std::type_info& procedureType) const { return GetProcedure(procedureType); }

    template <class T>
    void StartProcedure() {
        StartProcedure(typeid(T));
    }
    template <class T>
    bool HasProcedure() const {
        return HasProcedure(typeid(T));
    }
    template <class T>
    T* GetProcedure() const {
        return static_cast<T*>(GetProcedure(typeid(T)));
    }
};

using ProcedureOwner = Fsm::IFsm<IProcedureManager>;

/// One stage of a game's whole run: pre-loading, the running game, the exit. Overrides call the base first.
class ProcedureBase : public Fsm::FsmState<IProcedureManager> {
public:
    void OnEnter(ProcedureOwner* fsm) override;
    void OnLeave(ProcedureOwner* fsm, bool isShutdown) override;
};

/// Runs a game's procedures as one state machine, which the module of state machines steps. Procedures move on by
/// themselves with `ChangeState`.
class ProcedureManager final : public GameFrameModule, public IProcedureManager {
public:
    int Priority() const override { return ModulePriority::ProcedurePriority; }
    void Init(const Args&) override { InitOver(); }
    void Shutdown() override;

    /// Once a game, from `IGameStart::RegisterProcedure`. Starts nothing.
    void Register(const std::vector<ProcedureBase*>& procedures);

    ProcedureBase* CurrentProcedure() const override;
    float CurrentProcedureTime() const override;
    void StartProcedure(const std::type_info& procedureType) override;
    ProcedureBase* GetProcedure(const std::type_info& procedureType) const override;
    using IProcedureManager::GetProcedure;
    using IProcedureManager::StartProcedure;

private:
    ProcedureOwner& Procedures() const;

    Ref<Fsm::FsmManager> fsmManager;
    Ref<ProcedureOwner> fsm;
};

}  // namespace GameFramework::Procedure
