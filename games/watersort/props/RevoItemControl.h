#pragma once
#include "games/watersort/props/MainFunPropControl.h"

namespace DrombPuzzle {

class CupItemCtrl;
struct StepRecord;

/// Takes the last pour back. Its list is the level's record of pours.
class RevoItemControl final : public SavedProp<RevoItemManager> {
public:
    RevoItemControl();
    std::vector<std::string> cupStepRecoder;  // `StepRecord` texts, oldest first

    /// A pour begins.
    void RecodeCupStep(int from, int to, int amount, int colourId, int pourType, int recordType);
    /// An endless mode has put in a tube behind that one.
    void StepCorrect(int startIndex, int insertedAfter);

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
