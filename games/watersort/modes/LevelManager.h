#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/watersort/modes/LevelModelConst.h"

namespace DrombPuzzle {

/// The player's progress. Its defaults are a new player's; the coins to begin with come from the settings.
struct LevelData {
    int curleveIndex = 1, curMaxLevelIndex = 1;  // from 1
    int coinNum = 0, savePortCoin = 0;           // savePort: the piggy bank
    std::vector<int> wonLevels;  // by mode: its board is done, its result is still to come; by its number in reports
    int wonLevel = 0;            // the same in an earlier release, which remembered one,
    LevelModelConst::LevelModelType wonMode{};  // and whose it was; None is the path
    bool isFirstEnterGame = true, isUnlockSavePort = false;
    bool isOncePassLv = true;  // the level hasn't been restarted
    std::vector<int> oncePassLvs;
    bool isHaveShowOncePassPop = false;
    int64_t SavePortShakeStartTimeSpan = 0;
    std::vector<int> ReplayAddCupLevels;
    bool isOpenQuickPassLv = false, isAlreadyUnlockPassLv = false, isFirstUnlockQucikPass = false,
         isComQucikPassGuide = false;
    std::vector<std::string> restartNumRecod;  // "level_restarts"
    bool isHaveShowStickModel = false;
    int curShinmingLevelGap = 0;
    bool isAlreadyShinming = false;
    std::vector<int> shinmingLevelIndexs;
    int curDiamondLevelGap = 0;
    std::vector<int> alGetDiamongLevelIndexs, haveDiamondLevelIndexs;
    bool archieveIsAlreadyUnlock = false, skinIsAlreadyUnlock = false, rankIsAlreadyUnlock = false,
         plaxpuzzleIsAlreadyUnlock = false;
    bool isUnlockThreeRatio = false;  // the speed offer, in an earlier release; its own record takes that over
    FIELDS(curleveIndex, curMaxLevelIndex, coinNum, savePortCoin, isFirstEnterGame, isUnlockSavePort, isOncePassLv,
           oncePassLvs, isHaveShowOncePassPop, SavePortShakeStartTimeSpan, ReplayAddCupLevels, isOpenQuickPassLv,
           isAlreadyUnlockPassLv, isFirstUnlockQucikPass, isComQucikPassGuide, restartNumRecod, isHaveShowStickModel,
           curShinmingLevelGap, isAlreadyShinming, shinmingLevelIndexs, curDiamondLevelGap, alGetDiamongLevelIndexs,
           haveDiamondLevelIndexs, archieveIsAlreadyUnlock, skinIsAlreadyUnlock, rankIsAlreadyUnlock,
           plaxpuzzleIsAlreadyUnlock, wonLevels, wonLevel, wonMode, isUnlockThreeRatio)
};

/// Keeps `LevelData`, and takes over the record of the first releases.
class LevelManager : public GameFramework::RecordManager<LevelData> {
public:
    void OnSave() override;
    void UpdateDataCallBack(const std::string& json) override;
    /// The highest level is never below the current one; an empty purse is filled with the coins to begin with.
    void Repair();
};

}  // namespace DrombPuzzle
