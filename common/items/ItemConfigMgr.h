#pragma once
#include "common/items/ItemConfigRows.h"
#include "framework/tools/RandomHelper.h"

namespace CommonGameModule {

/// A draw of a reward group, for `RandomHelper::GetRandomWeight`.
struct RewardRangeData : RandomObject {
    explicit RewardRangeData(const GameRewardConfig& row) : RandomObject(row.weight), RewardConfig(&row) {}
    const GameRewardConfig* RewardConfig;
};

/// The tables of items, packages, rewards and products. `GlobalItemManager` reads them when it is made.
class ItemConfigMgr {
public:
    static ItemConfigMgr& Instance();

    OrderedMap<int, GameItemConfig> dicGameItem;
    OrderedMap<int, GamePackageConfig> dicGamePackage;
    OrderedMap<int, GameRewardConfig> dicGameReward;
    OrderedMap<int, GameProductConfig> dicGameProduct;
    /// Product group -> its products, in the order of the table.
    OrderedMap<int, std::vector<const GameProductConfig*>> groupId_productConfigs;

    void InitMgr();
    /// Sorts the rows that stand in the four tables into packages and groups.
    void GroupRows();

    /// These two log a missing row and answer null.
    const GameItemConfig* GetGameItemConfig(int itemId) const;
    const GameProductConfig* GetGameProductConfig(int productId) const;
    /// The lines of a package; none for an unknown one.
    std::vector<const GamePackageConfig*> GetPackageRewards(int packageId) const;
    /// The draws of a reward group.
    std::vector<const GameRewardConfig*> GetRewardItems(int rewardId) const;
    std::vector<RewardRangeData> GetRewardItemRanges(int rewardId) const;

    static void Dispose();

private:
    OrderedMap<int, std::vector<const GamePackageConfig*>> GamePackageRewards;
    OrderedMap<int, std::vector<const GameRewardConfig*>> GameRewardItems;
};

}  // namespace CommonGameModule
