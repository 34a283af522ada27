#pragma once
#include "games/watersort/board/BoardRules.h"
#include "games/watersort/board/SortArithmetic.h"
#include "games/watersort/controllers/props/MainFunPropControl.h"

namespace DrombPuzzle {

class CupItemCtrl;
struct StepRecord;

/// One more tube, once a level.
class AddCupItemControl final : public SavedProp<AddCupManager> {
public:
    AddCupItemControl();
    bool IsCanClickItem() const override;
    std::string GetGuideStr() const override;
    std::string GetGrayTipStr() const override;

    /// `isDeadReplay`: a replay has paid for it, and the level keeps its own.
    void AddOneCup(bool isDeadReplay);
    std::vector<int>& UseAddCupLevels() { return Record().useAddCupLevels; }
    /// Whether this level has had its tube.
    bool IsUsedHere() const;
    void RecodeAddCupLevel();
    void SetIconName();
    void UseOver() override { isUsing = isStartUse = IsUsedHere(); }

private:
    bool PropOperate() override;
    void ReadOldPropData(const PropData& old) override;
    Routine Load(Ref<CupItemCtrl> last, bool isDeadReplay);
    void Refuse(bool isDeadReplay);
    void AfterAddOneCup(SceneObject* object, const CupItemCtrl& last, bool isDeadReplay);
};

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
    void RevocaStep(const StepRecord& step);
};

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

/// The faucet: one pour from the bottom of a tube.
class TapItemControl final : public SavedProp<TapItemManager> {
public:
    TapItemControl();
    bool haveTapOpera = false;  // the pour has been made

    bool IsCanClickItem() const override;
    void Use(int num, bool fromButton) override;
    void UseOver() override;
    void SetTapState();

private:
    bool PropOperate() override;
    void ReadOldPropData(const PropData& old) override;
};

/// Deals the colours of unsorted tubes anew.
class RearrItemControl final : public SavedProp<RearrItemManager> {
public:
    RearrItemControl();
    bool IsCanClickItem() const override;

private:
    bool PropOperate() override;
    bool IsOffered() const override;
};

}  // namespace DrombPuzzle
