#pragma once
#include "games/watersort/board/BoardRules.h"
#include "games/watersort/board/SortArithmetic.h"
#include "games/watersort/props/MainFunPropControl.h"

namespace DrombPuzzle {

/// Shows the next pour of a solution. The tubes play it themselves.
class TipItemControl final : public SavedProp<TipItemManager> {
public:
    TipItemControl();
    bool calIsOver = true;  // no search runs

    /// `isFree`: the quick pass asks.
    void UseTip(bool isFree);
    bool IsCanClickItem() const override;
    void Use(int num, bool fromButton) override;
    void UseOver() override;

private:
    bool PropOperate() override;
    void ReadOldPropData(const PropData& old) override;
    void OnTipStepResult(const IStep* step, bool found);
    /// A hint costs only when it has helped.
    void Pay();

    bool isFreeTip = false;
    SortArithmetic solver;
};

}  // namespace DrombPuzzle
