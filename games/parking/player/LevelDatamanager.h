#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/parking/data/SaveRecords.h"

namespace Proj_Tavik {
struct ChallengeLevelConfig;
}

namespace Proj_Tavik::level {

/// The player's way through the normal levels.
class LevelDatamanager : public GameFramework::RecordManager<CurrentLevels> {
public:
    int GetLevelId() const { return data.currentid; }
    /// Doesn't save; `LevelControl::BeginNextlevel` does.
    void NextLevel();
    void Jump(int level);
    int GetCumulativeFinish() const { return data.CumulativeFinish; }
    void AddUpCumulative(int progress) { data.CumulativeFinish += progress; }
    void ResetCumulative();
    void InitStatChapter();

    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;
};

/// What the player has reached in each challenge.
class ChallengeLevelDataManager : public GameFramework::RecordManager<std::vector<ChallengeLevelData>> {
public:
    /// A challenge that was never played gets a record, which isn't saved before `SaveChallengeData`.
    ChallengeLevelData& GetChallengeLevelDataWithID(int id);
    void SaveChallengeData(int id);
    /// Null, with an error line, for an unknown one.
    const ChallengeLevelConfig* GetChallengeLevelConfig(int id) const;
    int challengeSuccessCount = 0;  // both difficulties count

    // for testers
    void GMUnlockChallengeDatas_Normal(int upTo);
    void GMUnlockChallengeDatas_Hard(int upTo);

    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;

private:
    void Recount();
    OrderedMap<int, ChallengeLevelData> records;  // all that were asked for
    std::vector<int> saved;                       // ids of those that are kept, in their order
};

}  // namespace Proj_Tavik::level
