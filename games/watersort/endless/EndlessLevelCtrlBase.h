#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/watersort/endless/EndlessRun.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

/// What both endless modes have in common: completed tubes go, and new ones come in their place.
class EndlessMode : public LevelMode {
public:
    EndlessRun run;
    bool isRestartModel = false;  // the run is over: the next one begins anew

    // --- what it knows ---
    virtual bool IsAlreadyUnlock() const = 0;
    virtual void SetIsAlreadyUnlock(bool on) = 0;
    virtual int MaxComCupNum() const { return run.data.maxComCupNum; }
    int curComCupNum() const { return run.data.culComCups; }
    /// Those for which the end screen pays.
    int CulComCupNum() const override { return curComCupNum(); }
    virtual int curLevelTimeCount() const { return 0; }  // seconds left in the run
    virtual int CurShowTimeCount() const { return 0; }   // seconds for which the mode is still open

    // --- on the board ---
    std::string GetNextLevelData() override;
    void RevocaData(const std::string& tube) override;
    bool CheckIsNeedRefreshDoub() const override;
    void AddComCupNum(int tubes) override;
    /// Nothing can be poured any more, or the player wants to deal anew.
    virtual void ResetRank() = 0;
    virtual void AddLevelTimeCount() {}

    // --- its end ---
    void StartPopGameSettleCor();
    virtual void ShowModelEnd() = 0;
    // `window`: for all runs while the mode was open; else for the last one.
    /// Pays, and answers how much.
    virtual int GetInitRewardCoin(bool window) = 0;
    virtual int GetRewardCoinRatio(bool window) const = 0;

    void CheckIsUnlock();

    int GetLevelReportIndex() override { return -1; }
    const LevelConfig* GetModelLevelConfig() override { return run.levelConfig; }
    bool IsMaskLevel() const override { return run.nextIsMaskModel; }
    std::vector<std::string> LevelStrings() override { return run.data.levelDataStr; }
    std::vector<int> CupsPerRow() const override { return run.data.cups; }
    int LayersPerTube() const override { return run.curCupWaterNum; }
    bool RefillsTubes() const override { return true; }
    bool IsBoardKept() const override { return true; }
    bool CountsSteps() const override { return false; }
    void EnterModel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;

protected:
    void SetUp(LevelConfigType table);
    void OnLevelsRead() override;
    virtual void Unlock() {}
    /// A fresh run that remembers the best one.
    virtual void ResetLevelData();
    /// Draws the first level of the run onto the board.
    void DealFirstLevel();
    void StepRestartTip(float seconds);
    void OnModelLevelStart() override;
    bool StaysInMode() const override { return true; }

    bool isRecordBroken = false;  // said so already

private:
    RoutineHandle settleRoutine;
    float restartTipWait = 0;
};

template <class T>
class EndlessLevelCtrlBase : public GameFramework::ControlBase<T>, public EndlessMode {};

}  // namespace DrombPuzzle
