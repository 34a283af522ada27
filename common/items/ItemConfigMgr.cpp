#include "common/items/ItemConfigMgr.h"

#include "framework/data/ConfigRead.h"

using GameFramework::ConfigRead;

namespace CommonGameModule {

namespace {

std::unique_ptr<ItemConfigMgr> instance;

template <class Row>
void Read(OrderedMap<int, Row>& rows) {
    if (ConfigRead::IsUserJsonUtility)
        ConfigRead::readConfigByEngineJson(rows);
    else
        ConfigRead::readConfig(rows);
}

template <class Row>
std::vector<const Row*> Group(const OrderedMap<int, std::vector<const Row*>>& groups, int id) {
    const auto* found = groups.Find(id);
    return found ? *found : std::vector<const Row*>();
}

}  // namespace

ItemConfigMgr& ItemConfigMgr::Instance() {
    if (!instance) instance = std::make_unique<ItemConfigMgr>();
    return *instance;
}
void ItemConfigMgr::Dispose() { instance = nullptr; }

void ItemConfigMgr::InitMgr() {
    Read(dicGameItem);
    Read(dicGamePackage);
    Read(dicGameReward);
    Read(dicGameProduct);
    GroupRows();
}

void ItemConfigMgr::GroupRows() {
    GamePackageRewards.Clear();
    GameRewardItems.Clear();
    groupId_productConfigs.Clear();
    for (const auto& [id, row] : dicGamePackage) GamePackageRewards[row.packageId].push_back(&row);
    for (const auto& [id, row] : dicGameReward) GameRewardItems[row.rewardId].push_back(&row);
    for (const auto& [id, row] : dicGameProduct) groupId_productConfigs[row.groupID].push_back(&row);
}

const GameItemConfig* ItemConfigMgr::GetGameItemConfig(int itemId) const {
    const auto* row = dicGameItem.Find(itemId);
    if (!row) CLog::Error("道具表配置中不包含id", itemId);
    return row;
}

const GameProductConfig* ItemConfigMgr::GetGameProductConfig(int productId) const {
    const auto* row = dicGameProduct.Find(productId);
    if (!row) CLog::Error("商品表配置中不包含id", productId);
    return row;
}

std::vector<const GamePackageConfig*> ItemConfigMgr::GetPackageRewards(int packageId) const {
    return Group(GamePackageRewards, packageId);
}
std::vector<const GameRewardConfig*> ItemConfigMgr::GetRewardItems(int rewardId) const {
    return Group(GameRewardItems, rewardId);
}

std::vector<RewardRangeData> ItemConfigMgr::GetRewardItemRanges(int rewardId) const {
    std::vector<RewardRangeData> ranges;
    for (const GameRewardConfig* row : GetRewardItems(rewardId)) ranges.emplace_back(*row);
    return ranges;
}

}  // namespace CommonGameModule
