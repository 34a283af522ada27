#include "framework/core/machines/FsmManager.h"

namespace GameFramework::Fsm {

void FsmManager::UpdateModule(float elapseSeconds, float realElapseSeconds) {
    fsms.Walk([&](FsmBase& fsm) { fsm.UpdateFsm(elapseSeconds, realElapseSeconds); });
}

void FsmManager::Shutdown() {
    for (FsmBase* fsm : fsms.All()) Destroy(fsm->FullName());
    m_Initialized = false;
}

FsmBase* FsmManager::Find(const std::string& fullName) const {
    return fsms.Find([&](const FsmBase& fsm) { return fsm.FullName() == fullName; });
}

bool FsmManager::Destroy(const std::string& fullName) {
    FsmBase* fsm = Find(fullName);
    if (!fsm) return false;
    fsms.Remove(fsm);  // first, so that a state's last callback may make the next machine of this name
    fsm->Shutdown();
    DestroyNow(fsm);
    return true;
}

}  // namespace GameFramework::Fsm
