#pragma once
#include "framework/core/machines/FsmManager.h"

namespace GameFramework {

/// The one state machine of its holder; it ends with it.
template <class T>
class ComFsmManager {
public:
    ComFsmManager() = default;
    ComFsmManager(const ComFsmManager&) = delete;
    ComFsmManager& operator=(const ComFsmManager&) = delete;
    ~ComFsmManager() { DestoryFsm(); }

    /// In place of the one it had. Throws where another holder's machine has this name.
    void Regist(std::string_view name, T* owner, const std::vector<Fsm::FsmState<T>*>& states) {
        DestoryFsm();
        fsm = GameFrameEntry::GetModule<Fsm::FsmManager>()->CreateFsm<T>(name, owner, states);
    }
    void StartState(const std::type_info& state) {
        if (fsm) fsm->Start(state);
    }
    /// Null when it has none.
    Fsm::FsmState<T>* GetCurState() const { return fsm ? fsm->CurrentState() : nullptr; }
    void DestoryFsm() { Fsm::EndMachine(fsm); }
    explicit operator bool() const { return static_cast<bool>(fsm); }

private:
    Ref<Fsm::IFsm<T>> fsm;
};

}  // namespace GameFramework
