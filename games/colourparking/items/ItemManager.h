#pragma once
#include "common/items/GameItemDataManager.h"
#include "framework/core/games/ControlBase.h"

namespace Proj_Pelk {

/// Keeps the player's items: the shared modules count them, this stores them.
class ItemManager : public CommonGameModule::GameItemDataManager {
public:
    static ItemManager& Instance();

    CommonGameModule::ItemPtr GetItem(const CommonGameModule::GameItemConfig& row) override;
    void AddRewards(const CommonGameModule::Rewards& rewards) override;
    void ExpendReward(const CommonGameModule::Rewards& rewards) override;
    /// The space bar gives testers diamonds, and logs all that they have.
    void Update() override;

    // --- products ---
    /// The record under which the player's purchases of it are counted; the product's own id where there is none.
    static int GetProductUID(const CommonGameModule::GameProductConfig& product);
    static CommonGameModule::ProductUserData GetUserProductData(const CommonGameModule::GameProductConfig& product);
    /// 0 for what isn't paid by items.
    static int GetBuyConsumeItemId(const CommonGameModule::GameProductConfig& product);
};

/// How screens and levels give, use and count items. Ids without an item do nothing.
class ItemControl : public GameFramework::ControlBase<ItemControl> {
public:
    /// For a skin's item the count is the skin's id.
    void AddItem(int itemId, int64_t count);
    void UseItem(int itemId, int64_t count);
    int64_t GetItemCount(int itemId) const;
    bool CheckItemCount(int itemId, int64_t count) const;
    int64_t GoldCount() const;
};

}  // namespace Proj_Pelk
