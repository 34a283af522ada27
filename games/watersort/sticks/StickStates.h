#pragma once
#include "games/watersort/board/ColumnState.h"

namespace DrombPuzzle {

class StickItemCtrl;

/// A source goes CupIdel, CupUp, WaitPush, ParePushWater, CupIdel; its target CupIdel, WaitReceive, ReceiveWater,
/// CupIdel. They meet over the board's selection: it is the lifted source until a target is picked, then the target,
/// which the source notices while it waits.
class CupStateBase_P : public ColumnState<StickItemCtrl> {
protected:
    using ColumnState::ColumnState;
    /// What a tap does from now on; nothing without an action.
    void OnClick(std::function<void()> action = {});
};

std::span<const ColumnStateKind<StickItemCtrl>> StateKinds(const StickItemCtrl*);

}  // namespace DrombPuzzle
