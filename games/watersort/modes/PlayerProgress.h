#pragma once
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
    int CurLevelIndex() const { return Data().curleveIndex; }  // from 1
    void SetCurLevelIndex(int level);
    int CurMaxLevelIndex() const { return Data().curMaxLevelIndex; }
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
    int CurCoinNum() const override { return Data().coinNum; }
    void SetCurCoinNum(int coins);
    void AddCoin(int coins) override;
    bool UseCoin(int coins) override;

    // --- piggy bank ---
    int CurSavePortCoinNum() const { return Data().savePortCoin; }
    /// At most what the bank holds.
    void SetCurSavePortCoinNum(int coins);
    /// True once the bank is full.
    bool AddSavePortCoin(int coins);
    bool savePortIsFill() const { return CurSavePortCoinNum() >= savePortFillCoin(); }
    int savePortFillCoin() const;
    void CheckUnlockSavePort();
    int64_t SavePortShakeStartTimeSpan() const { return Data().SavePortShakeStartTimeSpan; }
    void SetSavePortShakeStartTimeSpan(int64_t time) { Data().SavePortShakeStartTimeSpan = time; }

    // --- levels passed at the first try ---
    const std::vector<int>& oncePassLv() const { return Data().oncePassLvs; }
    void AddInOnceComLv(int level);
    bool shouldShowOnceFlag() const;
    bool isNeedOnceFlagAnim() const;

    // --- levels played again ---
    /// Those that a replay has given a tube, by their number in reports.
    std::vector<int>& replayAddCupLvs() { return Data().ReplayAddCupLevels; }
    const std::vector<int>& replayAddCupLvs() const { return Data().ReplayAddCupLevels; }
    /// Those where the player has added one himself.
    std::vector<int>& UseAddCupLevels();
    void RecodeCurRestartNum();
    void ReadRestartNumRecode();
    void SaveRestartNumRecode();

    // --- quick pass ---
    bool IsAlreadyUnlockPassLv() const;
    void SetIsAlreadyUnlockPassLv(bool on) { Data().isAlreadyUnlockPassLv = on; }
    bool IsOpenQuickPassLv() const { return IsAlreadyUnlockPassLv() && Data().isOpenQuickPassLv; }
    void SetIsOpenQuickPassLv(bool on) { Data().isOpenQuickPassLv = on; }
    void CheckIsUnlockQuickPass();

    // --- flags ---
#define SAVED_FLAG(name, field)                \
    bool name() const { return Data().field; } \
    void Set##name(bool on) { Data().field = on; }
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
    LevelData& Data() { return levelManager ? levelManager->data : spare; }
    const LevelData& Data() const { return levelManager ? levelManager->data : spare; }

    Ref<LevelManager> levelManager;
    LevelData spare;                     // in use until the saved record is there
    std::vector<int> spareAddCupLevels;  // likewise
    bool unsaved = false;
};

}  // namespace DrombPuzzle
