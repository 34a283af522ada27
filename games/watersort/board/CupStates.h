#pragma once
#include "games/watersort/board/ColumnState.h"

namespace DrombPuzzle {

class CupItemControl;
class CupItemCtrl;

/// A source goes CupIdel, CupUp, WaitPush, ParePushWater, PushWater, PushOver, CupIdel; its target CupIdel,
/// WaitReceive, ReceiveWater and back. They meet over the board's selection: it is the lifted source until a target is
/// picked, then the target, which the source notices while it waits.
class CupStateBase : public ColumnState<CupItemCtrl> {
protected:
    using ColumnState::ColumnState;

    static CupItemControl& Cups();

    /// What a tap does from now on; nothing without an action.
    void OnClick(std::function<void()> action = {});
    void Sync();
    void CheckTapMark();
    /// Emptying a tube and filling it at once is a common pair of moves, and the second tap finds its place empty.
    void HearTapAtHome();
};

using CupStateKind = ColumnStateKind<CupItemCtrl>;
std::span<const CupStateKind> StateKinds(const CupItemCtrl*);
/// Those of them that pour or are poured into; they stand in CupPourStates.cpp.
std::vector<CupStateKind> PourStateKinds();

}  // namespace DrombPuzzle
