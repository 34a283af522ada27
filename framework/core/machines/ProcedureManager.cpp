#include "framework/core/machines/ProcedureManager.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/tools/CLog.h"

namespace GameFramework::Procedure {

void ProcedureBase::OnEnter(ProcedureOwner* fsm) {
    FsmState::OnEnter(fsm);
    CLog::LogProcedure("Enter '" + ClassNameOf(*this) + "' procedure.");
}

void ProcedureBase::OnLeave(ProcedureOwner* fsm, bool isShutdown) {
    FsmState::OnLeave(fsm, isShutdown);
    CLog::LogProcedure("Leave '" + ClassNameOf(*this) + "' procedure.");
}

void ProcedureManager::Register(const std::vector<ProcedureBase*>& procedures) {
    fsmManager = GameFrameEntry::GetModule<Fsm::FsmManager>();
    if (!fsmManager) throw GameFrameworkException("FSM manager is invalid.");
    fsm = fsmManager->CreateFsm<IProcedureManager>(this, {procedures.begin(), procedures.end()});
}

void ProcedureManager::Shutdown() {
    // The state machines' module ends first and has taken this machine along.
    if (fsmManager && fsm) fsmManager->DestroyFsm(fsm.Get());
    fsm = nullptr;
    fsmManager = nullptr;
    m_Initialized = false;
}

ProcedureOwner& ProcedureManager::Procedures() const {
    if (!fsm) throw GameFrameworkException("You must initialize procedure first.");
    return *fsm;
}

ProcedureBase* ProcedureManager::CurrentProcedure() const {
    return static_cast<ProcedureBase*>(Procedures().CurrentState());
}
float ProcedureManager::CurrentProcedureTime() const { return Procedures().CurrentStateTime(); }
void ProcedureManager::StartProcedure(const std::type_info& procedureType) { Procedures().Start(procedureType); }
ProcedureBase* ProcedureManager::GetProcedure(const std::type_info& procedureType) const {
    return static_cast<ProcedureBase*>(Procedures().GetState(procedureType));
}

}  // namespace GameFramework::Procedure
