#include "common/items/ItemKinds.h"

#include "common/items/GlobalItemManager.h"

namespace CommonGameModule {

namespace {
GlobalItemManager& Owned() { return GlobalItemManager::Instance(); }
}  // namespace

// --- coins and diamonds ---

void VirtualItemBase::Use(int64_t count) {
    ItemBase::Use(count);
    Owned().ExpendReward(ItemToReward(count));
}

// --- packages ---

Rewards PackageItemBase::ItemToReward(int64_t count) {
    Rewards rewards;
    const ItemConfigMgr& tables = ItemConfigMgr::Instance();
    for (int64_t opened = 0; ItemConfig && opened < count; ++opened)
        for (const GamePackageConfig* line : tables.GetPackageRewards(ItemConfig->paramInt)) {
            if (RandomHelper::Random(0, 9999) >= line->rewardRandom) continue;
            const auto ranges = tables.GetRewardItemRanges(line->rewardId);
            for (int i = 0; i < line->rewardItemCount && !ranges.empty(); ++i) {
                const GameRewardConfig& drawn = *RandomHelper::GetRandomWeight(ranges)->RewardConfig;
                RewardData reward;
                reward.itemId = drawn.itemId;
                reward.itemCount = RandomHelper::Random(drawn.itemCountMin, drawn.itemCountMax);
                reward.rewardOrder = drawn.rewardOrder;
                rewards.push_back(reward);
            }
        }
    return rewards;
}

void PackageItemBase::Use(int64_t count) {
    ItemBase::Use(count);
    Owned().AddRewards(ItemToReward(count));
}

void PackageItem_OepnManual::AddItem(int64_t count) {
    if (ItemConfig) Owned().AddRewards({{ItemConfig->id, count}});
}

void PackageItem_OepnManual::Use(int64_t count) {
    if (!ItemConfig || !Owned().CheckItemCount(ItemConfig->id, count)) return;
    Owned().ExpendReward({{ItemConfig->id, count}});
    PackageItemBase::Use(count);
}

// --- by their rows ---

FactoryBase::FactoryBase(int itemId) : ItemConfig(ItemConfigMgr::Instance().dicGameItem.Find(itemId)) {
    if (!ItemConfig) Log::Error("无法创建当前道具 id :" + ToText(itemId));
}

ItemPtr FactoryBase::Produce() {
    if (!ItemConfig) return nullptr;
    switch (static_cast<ItemType>(ItemConfig->type1)) {
        case ItemType::VirtualItem: return VirtualItem_Factory(ItemConfig->id).Produce();
        case ItemType::PackageItem: return PackageItem_Factory(ItemConfig->id).Produce();
    }
    return nullptr;
}

ItemPtr VirtualItem_Factory::Produce() {
    if (!ItemConfig) return nullptr;
    switch (static_cast<VirtualItem>(ItemConfig->type2)) {
        case VirtualItem::Gold: return std::make_shared<VirtualItem_Gold>(ItemConfig->id);
        case VirtualItem::Diamond: return std::make_shared<VirtualItem_Diamond>(ItemConfig->id);
    }
    return nullptr;
}

ItemPtr PackageItem_Factory::Produce() {
    if (!ItemConfig) return nullptr;
    switch (static_cast<PackageItem>(ItemConfig->type2)) {
        case PackageItem::OpenAuto: return std::make_shared<PackageItem_OpenAuto>(ItemConfig->id);
        case PackageItem::OepnManual: return std::make_shared<PackageItem_OepnManual>(ItemConfig->id);
    }
    return nullptr;
}

}  // namespace CommonGameModule
