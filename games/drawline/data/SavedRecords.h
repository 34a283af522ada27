#pragma once
#include "framework/data/CommonGoldManager.h"
#include "games/drawline/data/ConfigMgr.h"

// What the game remembers between runs. The defaults of a record are what an old text lacks; a new player's state is
// made by its manager.
namespace Proj_Quib {

/// The most stars won in a level.
struct XingData {
    int levelid = 0, xingNumber = 0;
    FIELDS(levelid, xingNumber)
};
struct LevelData {
    int levelId = 0, maxLevelId = 0;
    std::vector<XingData> levelXingCount;
    std::vector<int> specailLevelXingCount;  // unused, but kept in old texts
    int curMagBgid = 0;
    FIELDS(levelId, maxLevelId, levelXingCount, specailLevelXingCount, curMagBgid)
};

struct AiName {
    std::string aiName;  // "AI1" to "AI4"
    int randName = 0;    // row of the names
    FIELDS(aiName, randName)
};
struct RaceData {
    static constexpr int64_t Epoch = 621355968000000000 + 8 * 3600 * int64_t{10'000'000};  // 1970-01-01 08:00
    int levelId = 0;  // unused, but kept in old texts
    int todayCompleteLevelCount = 0;
    bool todayIsStartRace = false, raceEnd = false;
    int64_t raceStartTime = Epoch;  // in units of 100 ns since the year 1
    int raceTargetLevel = 0;
    bool raceOpen = false;
    std::vector<std::string> victoryRankList;
    std::vector<AiName> aiNameList;
    int64_t serverClockAhead = 0;  // ms before the device's, when the race was offered; 0: the device's clock counts
    int64_t finishTime = 0;        // when the player reached his goal; 0 before
    FIELDS(levelId, todayCompleteLevelCount, todayIsStartRace, raceEnd, raceStartTime, raceTargetLevel, raceOpen,
           victoryRankList, aiNameList, serverClockAhead, finishTime)
};

/// A record whose new player's state differs from its defaults.
template <class Record>
class NewPlayerRecord : public GameFramework::RecordManager<Record> {
public:
    using GameFramework::RecordManager<Record>::data;
    void UpdateDataCallBack(const std::string& json) override {
        Record read;
        if (!json.empty() && FromJson(json, read)) return void(data = std::move(read));
        if (!json.empty()) this->TextIsDamaged();
        data = NewPlayer();
    }

private:
    virtual Record NewPlayer() const = 0;
};

class LevelManager : public NewPlayerRecord<LevelData> {
    void UpdateDataCallBack(const std::string& json) override {
        NewPlayerRecord::UpdateDataCallBack(json);
        for (int* level : {&data.levelId, &data.maxLevelId})
            *level = std::clamp(*level, 1, GameFramework::HighestLevel);
    }
    LevelData NewPlayer() const override {
        return {.levelId = 1, .maxLevelId = 1, .levelXingCount = {}, .specailLevelXingCount = {}};
    }
};
class RaceManager : public NewPlayerRecord<RaceData> {
    RaceData NewPlayer() const override {
        RaceData data;
        data.levelId = 1;
        return data;
    }
};

class PurseManager : public GameFramework::CommonGoldManager {};

}  // namespace Proj_Quib

namespace Proj_Quib::Skin {

struct SkinData {
    std::vector<int> choosedSkinList;  // one for each type
    std::vector<int> areUnlockedSkin;
    int CurSkinId = 1001;
    FIELDS(choosedSkinList, areUnlockedSkin, CurSkinId)
};

/// A new player owns and wears the first skin of each type.
class SkinManager : public NewPlayerRecord<SkinData> {
public:
    /// Skin type -> skin id -> row, both in the order of the table.
    OrderedMap<int, OrderedMap<int, SkinConfig>> type_id_configMapping;
    void OnInit() override;

private:
    SkinData NewPlayer() const override;
};

}  // namespace Proj_Quib::Skin
