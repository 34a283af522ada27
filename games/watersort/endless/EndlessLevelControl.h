#pragma once
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/endless/EndlessLevelCtrlBase.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Whenever records are saved, the board on the screen is kept, too.
class EndlessLevelManager : public GameFramework::RecordManager<EndlessLevelData> {
public:
    void OnSave() override;
};

/// A board without an end. It may be left and gone on with, until nothing can be poured and it has been dealt anew as
/// often as a run allows.
///
/// The record holds the run as it stood when last nothing moved: tubes, queue and counters always belong together.
class EndlessLevelControl : public EndlessLevelCtrlBase<EndlessLevelControl> {
public:
    static void RegisterClasses(ClassRegistry& registry);
    void OnInit() override;
    void Updata(float, float realElapseSeconds) override { StepRestartTip(realElapseSeconds); }

    bool IsAlreadyUnlock() const override { return record->isAlreadyUnlock; }
    void SetIsAlreadyUnlock(bool on) override;
    int CurRestartTimes() const { return run.data.curRestartTimes; }
    void SetCurRestartTimes(int times);

    void AddComCupNum(int tubes) override;
    void SaveCurLevelCups() override;
    void ResetRank() override;
    bool DealsWithNoWay(bool isOver) override;
    void ShowModelEnd() override;
    int GetInitRewardCoin(bool window) override;
    int GetRewardCoinRatio(bool window) const override;

    std::optional<LevelHeader> Header() override { return LevelHeader{LangConfigHelper::EndlessMainFun_T()}; }
    std::string NoWayText() const override { return GameFramework::LangText("EndlessNoWayTip"); }
    void EnterModel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;

private:
    void ResetLevelData() override;

    GameFramework::SavedRecord<EndlessLevelManager> record;
    int runMaxComCupNum = 0;  // most tubes of this run: an undo takes none of its fame
};

}  // namespace DrombPuzzle
