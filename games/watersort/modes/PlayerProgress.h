#pragma once
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/modes/LevelManager.h"
#include "games/watersort/modes/LevelModelConst.h"

namespace DrombPuzzle {

/// What the player has reached and owns: levels, coins, unlocked features. All of it is saved. Part of `LevelControl`;
/// who needs no more than this asks here, and isn't built anew when the levels change.
class PlayerProgress : public Purse {
public:
    static PlayerProgress& I();

    // --- normal levels ---
    int CurLevelIndex() const { return levelManager->curleveIndex; }  // from 1
    void SetCurLevelIndex(int level);
    int CurMaxLevelIndex() const { return levelManager->curMaxLevelIndex; }
    void SetCurMaxLevelIndex(int level);
    /// The newest level, also while the way there is still to be shown.
    int ReachedLevel() const { return std::max(CurLevelIndex(), CurMaxLevelIndex()); }
    /// A new level was reached, by winning or skipping the one before it, and is still to be shown.
    bool WentOn() const { return CurLevelIndex() > CurMaxLevelIndex(); }
    /// A level of that mode that is won but not paid yet, by its number in reports; 0: none. An ad may lie in front of
    /// its result, and many end the app there.
    int WonLevel(LevelModelConst::LevelModelType mode) const;
    void SetWonLevel(int level);

    // --- coins ---
    int CurCoinNum() const override { return levelManager->coinNum; }
    void SetCurCoinNum(int coins);
    void AddCoin(int coins) override;
    bool UseCoin(int coins) override;

    // --- piggy bank ---
    int CurSavePortCoinNum() const { return levelManager->savePortCoin; }
    /// At most what the bank holds.
    void SetCurSavePortCoinNum(int coins);
    /// True once the bank is full.
    bool AddSavePortCoin(int coins);
    bool savePortIsFill() const { return CurSavePortCoinNum() >= savePortFillCoin(); }
    int savePortFillCoin() const;
    void CheckUnlockSavePort();
    int64_t SavePortShakeStartTimeSpan() const { return levelManager->SavePortShakeStartTimeSpan; }
    void SetSavePortShakeStartTimeSpan(int64_t time) { levelManager->SavePortShakeStartTimeSpan = time; }

    // --- levels passed at the first try ---
    const std::vector<int>& oncePassLv() const { return levelManager->oncePassLvs; }
    void AddInOnceComLv(int level);
    bool shouldShowOnceFlag() const;
    bool isNeedOnceFlagAnim() const;

    // --- levels played again ---
    /// Those that a replay has given a tube, by their number in reports.
    std::vector<int>& replayAddCupLvs() { return levelManager->ReplayAddCupLevels; }
    const std::vector<int>& replayAddCupLvs() const { return levelManager->ReplayAddCupLevels; }
    /// Those where the player has added one himself.
    std::vector<int>& UseAddCupLevels();
    void RecodeCurRestartNum();
    void ReadRestartNumRecode();
    void SaveRestartNumRecode();

    // --- quick pass ---
    bool IsAlreadyUnlockPassLv() const;
    void SetIsAlreadyUnlockPassLv(bool on) { levelManager->isAlreadyUnlockPassLv = on; }
    bool IsOpenQuickPassLv() const { return IsAlreadyUnlockPassLv() && levelManager->isOpenQuickPassLv; }
    void SetIsOpenQuickPassLv(bool on) { levelManager->isOpenQuickPassLv = on; }
    void CheckIsUnlockQuickPass();

    // --- flags ---
#define SAVED_FLAG(name, field)                       \
    bool name() const { return levelManager->field; } \
    void Set##name(bool on) { levelManager->field = on; }
    SAVED_FLAG(IsFirstEnterGame, isFirstEnterGame)
    SAVED_FLAG(IsUnlockSavePort, isUnlockSavePort)
    SAVED_FLAG(IsOncePassLv, isOncePassLv)
    SAVED_FLAG(IsHaveShowOncePassPop, isHaveShowOncePassPop)
    SAVED_FLAG(IsFirstUnlockQucikPass, isFirstUnlockQucikPass)
    SAVED_FLAG(IsComQucikPassGuide, isComQucikPassGuide)
    SAVED_FLAG(IsHaveShowStickModel, isHaveShowStickModel)
    SAVED_FLAG(ArchieveIsAlreadyUnlock, archieveIsAlreadyUnlock)
    SAVED_FLAG(SkinIsAlreadyUnlock, skinIsAlreadyUnlock)
    SAVED_FLAG(RankIsAlreadyUnlock, rankIsAlreadyUnlock)
    SAVED_FLAG(PlaxpuzzleIsAlreadyUnlock, plaxpuzzleIsAlreadyUnlock)
    SAVED_FLAG(IsUnlockThreeRatio, isUnlockThreeRatio)
#undef SAVED_FLAG

    /// Writes the records at the end of this frame. For what must not be lost, however the app ends.
    void SaveSoon() { unsaved = true; }

protected:
    /// Finds the saved record and takes over those of earlier releases.
    void LoadProgress();
    void SaveIfChanged();

    OrderedMap<int, int> restartNumDic;  // by level

private:
    void TakeOverOldRecords();

    GameFramework::SavedRecord<LevelManager> levelManager;
    std::vector<int> spareAddCupLevels;  // likewise
    bool unsaved = false;
};

}  // namespace DrombPuzzle
