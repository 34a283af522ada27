#include "games/colourparking/data/LevelDatamanager.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/UserDataPrefs.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/toolkit/ReportMediator.h"

using namespace GameFramework;
using CommonGameModule::GameStatisticsExpansion;
using CommonGameModule::StatisticId;

namespace Proj_Pelk {

void LevelDatamanager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.currentid = std::clamp(data.currentid, 1, HighestLevel);
    for (const auto& [id, row] : ConfigMgr::Instance().dicCollection) GetOrAddCollectionData(id);
}

void LevelDatamanager::OnSave() {
    RecordManager::OnSave();
    UserDataPrefs::SetInt("KVRN_Level", data.currentid);
}

void LevelDatamanager::Jump(int levelId) {
    data.currentid = std::max(levelId, 1);
    InitStatChapter();
    OnSave();
}

void LevelDatamanager::NextLevel() {
    ++data.currentid;
    InitStatChapter();
}

void LevelDatamanager::InitStatChapter() const {
    GameStatisticsExpansion::SetEventCount(StatisticId::Level, data.currentid);
}

const CollectionConfig* LevelDatamanager::GetCollectionConfig(int id) const {
    const CollectionConfig* row = ConfigMgr::Instance().dicCollection.Find(id);
    if (!row) CLog::Error("未获取到收藏品配置", id);
    return row;
}

CollectionData& LevelDatamanager::GetOrAddCollectionData(int id) {
    for (CollectionData& each : data.collectionDatas)
        if (each.collectinID == id) return each;
    return data.collectionDatas.emplace_back(CollectionData{id, 0});
}

/// One whose row has left the table is passed over: nothing would ever be won behind it.
const CollectionConfig* LevelDatamanager::GetUnlockingCollectionConfig() const {
    for (const CollectionData& each : data.collectionDatas)
        if (each.getStatus == 0)
            if (const CollectionConfig* row = ConfigMgr::Instance().dicCollection.Find(each.collectinID)) return row;
    return nullptr;
}

void LevelDatamanager::UnlockCollection(int id) {
    GetOrAddCollectionData(id).getStatus = 1;
    ReportMediator::Instance().ReportItemGet(id, 0, 1);
}

}  // namespace Proj_Pelk
