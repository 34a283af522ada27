#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/DataManagerBase.h"
#include "games/parking/flow/LevelEvents.h"

namespace Proj_Tavik {

/// A row of both rankings.
struct AIRankData {
    std::string AIName;
    int dailyAIPassNum = 0;      // normal levels won today
    int challengeAIPassNum = 0;  // challenges won, in both grades
    bool isPlayer = false;
    FIELDS(AIName, dailyAIPassNum, challengeAIPassNum, isPlayer)
};

struct RankData {
    int64_t intervalLoginTime = 0;  // from then on the others catch up with what the player has won
    int64_t LastRefreshStamp = 0;   // the end of the day whose wins are counted
    int dailyPassNum = 0;           // the player's
    int lastDailyPassNum = 0, lastChallengePassNum = 0;  // since the others caught up last
    std::vector<AIRankData> aiRankData;                  // the player is the last
    // For others that read the record: whether nobody was ranked yet, and whether the time above has still to be set.
    bool isFirstLogin = true, isRefreshLoginTime = false;
    FIELDS(isFirstLogin, intervalLoginTime, isRefreshLoginTime, LastRefreshStamp, dailyPassNum, lastDailyPassNum,
           lastChallengePassNum, aiRankData)
};

class RankManager : public GameFramework::RecordManager<RankData> {
public:
    void OnSave() override {
        data.isFirstLogin = data.aiRankData.empty();
        RecordManager::OnSave();
    }
};

/// The player among a hundred others, by what they won today and by their challenges. The others play on while the game
/// runs.
class RankControl : public GameFramework::ControlBase<RankControl>, public LevelEvents {
public:
    static constexpr const char* RefreshRankData = "RefreshRankData";
    static constexpr int showRankNum = 50;

    const std::vector<AIRankData>& GetAIRankData() const;
    void OnRoadLevelWon() override { AddDailyPassNum(1); }
    void OnRoadLevelChosen() override;
    void AddDailyPassNum(int count);
    void SetDailyPassNum(int count);
    /// Once for each challenge in each grade.
    void AddChallengePassNum(int count);

    void OnInit() override;
    void OnDispose() override;

private:
    RankData& Ranks() const { return rankManager ? rankManager->data : noRecord; }
    void MakeOthers();
    void CatchUp();
    /// The others catch up when he comes back after this.
    void AwaitReturn();
    void OnTimeTick();
    void BeginDay();
    void RefreshDailyData();
    void RefreshChallengeData();
    void RefreshPlayerData();
    void ForOthers(const std::function<void(AIRankData&)>& change);
    static std::string GetRandomAIName();

    Ref<RankManager> rankManager;
    mutable RankData noRecord;
    int dailyTimer = 0, challengeTimer = 0;  // seconds since the others won something
};

}  // namespace Proj_Tavik
