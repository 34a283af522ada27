#pragma once
#include "games/watersort/props/MainFunPropControl.h"

namespace DrombPuzzle {

class CupItemCtrl;
struct StepRecord;

/// Takes the last pour back.
class RevoItemControl final : public SavedProp<RevoItemManager> {
public:
    RevoItemControl();
    bool IsCanClickItem() const override;
    void Use(int num, bool fromButton) override;

private:
    bool PropOperate() override;
    void ReadOldPropData(const PropData& old) override;
    bool ReadOneCupStep();
    void TakeBackRefill(const StepRecord& step);
    CupItemCtrl* AddedTube(const StepRecord& step) const;
    void RevocaStep(const StepRecord& step);
};

}  // namespace DrombPuzzle
