/*
 * Keeps one saved record for each look the player has touched, and joins it with the shop's table
 * to tell what is owned, earned or new. Changes are made on copies and go back through
 * `SaveSkinData`, which writes the save. Scenery moves from missing to waiting for its video in
 * `OnCumulativeFinish`, and from there to owned in `Give`. One scenery is being earned at a time;
 * its mark is saved, and `CurEnvUnlockingGameSkinData` is a copy that has to be refreshed after
 * changes.
 */
#include "games/parking/player/SkinDataManager.h"

#include "common/statistics/GameStatistics.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"

namespace Proj_Tavik {

namespace {

bool IsEarnedScenery(const ISkin& row) {
    return row.skin_tp == int(SkinTP::Env) && row.skin_unlock_tp == ISkin::LevelsAndVideo;
}

}  // namespace

/// Also where a login brings another player, who may be new.
void SkinDataManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    // The first looks go through `SaveSkinData` and not `Give`, so they count for no task,
    // statistic or report.
    if (data.empty())
        for (int first : {1012, 2000, 3000, 4000}) SaveSkinData({.skin_id = first, .get_status = GameSkinData::Got});
    ResetCurEnvUnlockingGameSkinData();
}

GameSkinData SkinDataManager::GetGameSkinDataWithID(int skinId) const {
    for (const GameSkinData& record : data)
        if (record.skin_id == skinId) return record;
    return {.skin_id = skinId};
}

// Replaces the record with the same id or appends a new one. Appending can move the vector's
// storage, so don't call this while looping over `data` or holding pointers into it.
void SkinDataManager::SaveSkinData(const GameSkinData& record) {
    const auto known =
        std::find_if(data.begin(), data.end(), [&](const GameSkinData& one) { return one.skin_id == record.skin_id; });
    if (known == data.end())
        data.push_back(record);
    else
        *known = record;
    OnSave();
}

bool SkinDataManager::Give(int skinId) {
    GameSkinData record = GetGameSkinDataWithID(skinId);
    if (record.get_status == GameSkinData::Got) return false;
    record.get_status = GameSkinData::Got;
    // Saved before the others hear of it, so whoever they ask already finds the skin owned.
    SaveSkinData(record);
    Tasks().AddTaskProgress(TaskTp::UnlockNewSkin, 1);
    CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::SkinGot, 1);
    const ISkin* row = GetSkinConfigByID(skinId);
    ReportMediator::ReportItemGet(skinId, 2, row ? row->skin_tp : 0, 1);
    return true;
}

bool SkinDataManager::IsUnlockAll() const {
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck)
        if (row.skin_unlock_tp != ISkin::Free && GetGameSkinDataWithID(id).get_status != GameSkinData::Got)
            return false;
    return true;
}

bool SkinDataManager::CheckAllEnvSkinLevelUnlock() const {
    // Waiting for the video is enough here, whereas `IsUnlockAll` wants the skin owned.
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck)
        if (IsEarnedScenery(row) && GetGameSkinDataWithID(id).get_status == GameSkinData::Missing) return false;
    return true;
}

std::vector<int> SkinDataManager::ReturnEnvSkinNeedAdUnlock() const {
    std::vector<int> waiting;
    for (const GameSkinData& record : data)
        if (record.get_status == GameSkinData::WaitsForVideo) waiting.push_back(record.skin_id);
    std::sort(waiting.begin(), waiting.end());
    return waiting;
}

std::optional<GameSkinData> SkinDataManager::PickEnvSkinToEarn() {
    // A scenery that was already chosen goes on, so the random choice below doesn't change with
    // each refresh or restart. Records whose row has left the table are passed over.
    for (const GameSkinData& record : data) {
        const ISkin* row = Tables().dicSkinMallAfterProcessCheck.Find(record.skin_id);
        if (row && row->skin_tp == int(SkinTP::Env) && record.get_status == GameSkinData::Missing &&
            record.cur_unlocking == 1)
            return record;
    }
    std::vector<GameSkinData> missing;
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck)
        if (IsEarnedScenery(row) && GetGameSkinDataWithID(id).get_status == GameSkinData::Missing)
            missing.push_back(GetGameSkinDataWithID(id));
    if (missing.empty()) return std::nullopt;
    GameSkinData picked = RandomHelper::Random(missing);
    picked.cur_unlocking = 1;
    SaveSkinData(picked);
    return picked;
}

void SkinDataManager::OnCumulativeFinish(int progress) {
    ResetCurEnvUnlockingGameSkinData();
    if (!CurEnvUnlockingGameSkinData) return;
    GameSkinData earned = *CurEnvUnlockingGameSkinData;
    // The bound is included: with a condition of 10, a progress of 9 returns and 10 earns the
    // scenery. `At` finds its row because `PickEnvSkinToEarn` returns nothing that the table
    // lacks.
    if (progress < Tables().dicSkinMallAfterProcessCheck.At(earned.skin_id).skin_unlock_condition) return;
    earned.get_status = GameSkinData::WaitsForVideo;
    earned.cur_unlocking = 0;
    SaveSkinData(earned);
    CurrentUnlockSkinData = earned;
    // The next scenery starts from zero; without this the old progress would count for it too.
    PlayerRecords::mlevelDatamanager->ResetCumulative();
    ResetCurEnvUnlockingGameSkinData();
}

const ISkin* SkinDataManager::GetSkinConfigByID(int skinId) const {
    const ISkin* row = Tables().dicSkinMallAfterProcessCheck.Find(skinId);
    if (!row) Log::Error(Format("皮肤配置为空:{0}", skinId));
    return row;
}

bool SkinDataManager::HasSkinRedDot(const GameSkinData& record, const ISkin& row) const {
    const bool unseen = record.RP_status == 0;
    switch (row.skin_unlock_tp) {
        case ISkin::Gold: return unseen && record.get_status == GameSkinData::Got;
        // The level id is the one still to be played, so one less is finished: a condition of 10
        // is met when level 11 is next.
        case ISkin::Level: return unseen && PlayerRecords::GetlevelID() - 1 >= row.skin_unlock_condition;
        case ISkin::Challenges:
            return unseen &&
                   PlayerRecords::m_challengeLevelDataManager->challengeSuccessCount >= row.skin_unlock_condition;
        // Having been seen doesn't matter here; the dot stays until the video turns the status
        // into owned.
        case ISkin::LevelsAndVideo: return record.get_status == GameSkinData::WaitsForVideo;
        default: return false;
    }
}

/// Asked for at each coin that lands, so the records are found by one pass instead of one for each skin.
bool SkinDataManager::HaveRP() const {
    std::unordered_map<int, const GameSkinData*> known;
    // The pointers lead into `data` and hold because nothing in this method saves.
    for (const GameSkinData& record : data) known.emplace(record.skin_id, &record);
    int owned = 0, missing = 0;
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck) {
        const auto found = known.find(id);
        const GameSkinData record = found == known.end() ? GameSkinData{.skin_id = id} : *found->second;
        if (HasSkinRedDot(record, row)) return true;
        if (row.skin_tp == int(SkinTP::Car) && row.skin_unlock_tp == ISkin::Gold)
            ++(record.get_status != GameSkinData::Missing ? owned : missing);
    }
    if (missing == 0) return false;
    // The price depends on how many gold cars the player has: with 3 owned, row 4 holds the price
    // of the next. Without such a row there is nothing to buy, and no dot.
    const SkinMallUnlockGoldConfig* price = Tables().dicSkinMallUnlockGold.Find(owned + 1);
    return price && User().GetGold() >= price->unlock_gold;
}

// --- rows of the shop ---

GameFramework::ObjectPool::NormalPool& SkinDataManager::Pool() {
    if (!skinMallItemPool) {
        skinMallItemPool = New<GameFramework::ObjectPool::NormalPool>();
        skinMallItemPool->CreateObjectPool("SkinMallItemPool", 50, 10, nullptr);
    }
    return *skinMallItemPool;
}

void SkinDataManager::GetSkinItemMall(int index, std::function<void(int, SceneObject*)> callback) {
    Pool().Spawn("UI/Items/SkinMallNewItem",
                 [index, callback = std::move(callback)](SceneObject* row) { callback(index, row); });
}

void SkinDataManager::RecycleSkinItemMall(SceneObject* row) {
    if (skinMallItemPool) skinMallItemPool->UnSpawn(row);  // at the game's end the pool may go before the shop
}

void SkinDataManager::DisposeSkinItemMallPool() {
    if (!skinMallItemPool) return;
    skinMallItemPool->DestroyObjectPool();
    // The member is emptied before the pool is destroyed, so a late `RecycleSkinItemMall` does
    // nothing and the next `Pool` call builds a new one.
    DestroyNow(std::exchange(skinMallItemPool, nullptr));
}

}  // namespace Proj_Tavik
