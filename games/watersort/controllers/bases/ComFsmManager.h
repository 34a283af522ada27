#pragma once
#include "framework/core/FsmManager.h"
#include "framework/core/GameFrameEntry.h"

namespace DrombPuzzle {

/// The one state machine of its holder; it ends with it.
template <class T>
class ComFsmManager {
public:
    ComFsmManager() = default;
    ComFsmManager(const ComFsmManager&) = delete;
    ComFsmManager& operator=(const ComFsmManager&) = delete;
    ~ComFsmManager() { DestoryFsm(); }

    /// In place of the one it had. Throws where another holder's machine has this name.
    void Regist(std::string_view name, T* owner, const std::vector<GameFramework::Fsm::FsmState<T>*>& states) {
        DestoryFsm();
        fsm = GameFramework::GameFrameEntry::GetModule<GameFramework::Fsm::FsmManager>()->CreateFsm<T>(name, owner,
                                                                                                       states);
    }
    void StartState(const std::type_info& state) {
        if (fsm) fsm->Start(state);
    }
    /// Null when it has none.
    GameFramework::Fsm::FsmState<T>* GetCurState() const { return fsm ? fsm->CurrentState() : nullptr; }
    void DestoryFsm() {
        auto* machines = GameFramework::GameFrameEntry::HaveModule<GameFramework::Fsm::FsmManager>();
        if (auto* ended = std::exchange(fsm, nullptr).Get(); ended && machines) machines->DestroyFsm(ended);
    }
    explicit operator bool() const { return static_cast<bool>(fsm); }

private:
    Ref<GameFramework::Fsm::IFsm<T>> fsm;
};

}  // namespace DrombPuzzle
