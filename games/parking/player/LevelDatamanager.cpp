#include "games/parking/player/LevelDatamanager.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/UserDataPrefs.h"
#include "games/parking/player/PlayerRecords.h"

namespace Proj_Tavik::level {

using CommonGameModule::StatisticId;
using Statistics = CommonGameModule::GameStatisticsExpansion;

void LevelDatamanager::InitStatChapter() { Statistics::SetEventCount(StatisticId::Level, data.currentid); }

void LevelDatamanager::NextLevel() {
    ++data.currentid;
    data.won = false;
    InitStatChapter();
}

void LevelDatamanager::Jump(int level) {
    data.currentid = level;
    data.won = false;
    InitStatChapter();
    OnSave();
}

void LevelDatamanager::ResetCumulative() {
    data.CumulativeFinish = 0;
    OnSave();
}

void LevelDatamanager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.currentid = std::clamp(data.currentid, 1, GameFramework::HighestLevel);
}

void LevelDatamanager::OnSave() {
    RecordManager::OnSave();
    GameFramework::UserDataPrefs::SetInt("KVRN_Level", data.currentid);
}

// --- challenges ---

void ChallengeLevelDataManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    records.Clear();
    saved.clear();
    for (const ChallengeLevelData& record : data)
        if (records.Add(record.challengeID, record)) saved.push_back(record.challengeID);
    Recount();
}

void ChallengeLevelDataManager::OnSave() {
    data.clear();
    for (int id : saved) data.push_back(records.At(id));
    RecordManager::OnSave();
}

ChallengeLevelData& ChallengeLevelDataManager::GetChallengeLevelDataWithID(int id) {
    if (ChallengeLevelData* known = records.Find(id)) return *known;
    return records.Put(id, {.challengeID = id});
}

void ChallengeLevelDataManager::SaveChallengeData(int id) {
    GetChallengeLevelDataWithID(id);
    if (std::find(saved.begin(), saved.end(), id) == saved.end()) saved.push_back(id);
    Recount();
}

void ChallengeLevelDataManager::Recount() {
    challengeSuccessCount = 0;
    for (const auto& [id, record] : records)
        challengeSuccessCount += int(record.status == ChallengeSuccess) + int(record.status_hard == ChallengeSuccess);
}

const ChallengeLevelConfig* ChallengeLevelDataManager::GetChallengeLevelConfig(int id) const {
    const auto* row = Tables().dicChallengeLevel.Find(id);
    if (!row) Log::Error("挑战配置不存在:" + ToText(id));
    return row;
}

void ChallengeLevelDataManager::GMUnlockChallengeDatas_Normal(int upTo) {
    const ChallengeLevelConfig* row = GetChallengeLevelConfig(upTo);
    if (!row) return;
    if (PlayerRecords::GetlevelID() < row->level_id)
        return Log::Error("未达到解锁普通挑战关卡等级,请先通关:" + ToText(row->level_id));
    for (int id = 1; id <= upTo; ++id) SaveChallengeData(id);
    for (int id : saved) records.Find(id)->status = ChallengeSuccess;
    Recount();
}

void ChallengeLevelDataManager::GMUnlockChallengeDatas_Hard(int upTo) {
    if (!GetChallengeLevelConfig(upTo)) return;
    if (GetChallengeLevelDataWithID(upTo).status != ChallengeSuccess)
        return Log::Error("未达到解锁困难挑战关卡等级,请先通关:" + ToText(upTo));
    for (int id = 1; id <= upTo; ++id) SaveChallengeData(id);
    for (int id : saved) records.Find(id)->status_hard = ChallengeSuccess;
    Recount();
}

}  // namespace Proj_Tavik::level
