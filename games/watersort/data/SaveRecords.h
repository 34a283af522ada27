#pragma once
#include "framework/data/DataManagerBase.h"

namespace DrombPuzzle {

using GameFramework::DataManagerBase;

// Records of an earlier release.

struct HomeLevelData {
    bool IsInFindKey = false;
    int CurGiftLevel = 0, CurBoxOpenLevel = 0, CurKeyLevel = 0, CompeteStartLevel = 0, CompeteEndLevel = 0;
    std::vector<int> HaveOnceComplete;
    bool isHasPopFirstPassUI = false;
    int curTimeDown = 0, lastTimestamp = 0;
    std::string lastTimeStampStr;
    std::vector<int> waitPopUINames;
    bool isUnlockSavePort = false;
    FIELDS(IsInFindKey, CurGiftLevel, CurBoxOpenLevel, CurKeyLevel, CompeteStartLevel, CompeteEndLevel,
           HaveOnceComplete, isHasPopFirstPassUI, curTimeDown, lastTimestamp, lastTimeStampStr, waitPopUINames,
           isUnlockSavePort)
};

/// The level record's own manager reads it from the text of the new record.
struct LevelSaveData {
    int CurLevelIndex = 0, CurMaxLevelIndex = 0, coinNum = 0, curSavePortCoinNum = 0;
    bool isFirstEnterGame = false, curLevelIsFirstCom = false, isUnlockThreeRatio = false;
    FIELDS(CurLevelIndex, CurMaxLevelIndex, coinNum, curSavePortCoinNum, isFirstEnterGame, curLevelIsFirstCom,
           isUnlockThreeRatio)
};

struct PropData {
    int curHaveTapItemNum = 0, tipItemNum = 0, addCupItemNum = 0, revocItemNum = 0, tapGuideShowT = 0;
    std::vector<int> isAlreadyAddCupLevels;
    FIELDS(curHaveTapItemNum, tipItemNum, addCupItemNum, revocItemNum, tapGuideShowT, isAlreadyAddCupLevels)
};

struct RaceData {
    std::vector<int> racePlayerComPros;
    std::vector<std::string> racePlayerNameKey;
    int curTime = 0;
    std::string lastTimestampStr;
    bool isStartRace = false;
    FIELDS(racePlayerComPros, racePlayerNameKey, curTime, lastTimestampStr, isStartRace)
};

struct SkinData {
    std::string alreadyUnLockSkinInfo;  // ids joined by "_"
    int curUseBgSkinId = 0, curUseCupSkinId = 0, curUseHeadSkinId = 0, curUseHeadFrameSkinId = 0;
    FIELDS(alreadyUnLockSkinInfo, curUseBgSkinId, curUseCupSkinId, curUseHeadSkinId, curUseHeadFrameSkinId)
};

struct SkinUIData {
    int curTimeDown = 0;
    std::string lastTimestampStr;
    FIELDS(curTimeDown, lastTimestampStr)
};

/// Hands an old record over once: the controllers that follow it read it at their start, and the next save empties it.
/// A record that nobody has read yet stays as it is.
template <class Record>
class OldRecordManager : public DataManagerBase {
public:
    OldRecordManager() { emptiesItself = true; }
    void OnInit() override { UpdataData(true); }
    void OnSave() override {
        if (!isRead) return;
        SaveLocalData("");
        record.reset();
    }
    void OnRelease() override {}
    void UpdateDataCallBack(const std::string& json) override {
        record.reset();
        if (json.empty()) return;
        if (Record old; FromJson(json, old))
            record = std::move(old);
        else
            TextIsDamaged();
    }

protected:
    const std::optional<Record>& Read() {
        isRead = true;
        return record;
    }

private:
    std::optional<Record> record;
    bool isRead = false;
};

// The old record, or none.
class HomeLevelDataManager : public OldRecordManager<HomeLevelData> {
public:
    const std::optional<HomeLevelData>& data() { return Read(); }
};
class PropManager : public OldRecordManager<PropData> {
public:
    const std::optional<PropData>& propData() { return Read(); }
};
class RaceManager : public OldRecordManager<RaceData> {
public:
    const std::optional<RaceData>& raceData() { return Read(); }
};
class SkinManager : public OldRecordManager<SkinData> {
public:
    const std::optional<SkinData>& skinData() { return Read(); }
};
class SkinUIManager : public OldRecordManager<SkinUIData> {
public:
    const std::optional<SkinUIData>& skinUIData() { return Read(); }
};

}  // namespace DrombPuzzle
