#pragma once
#include "common/items/GameItemDataManager.h"

namespace Proj_Pelk {

/// Keeps the player's items: the shared modules count them, this stores them.
class ItemManager : public CommonGameModule::GameItemDataManager {
public:
    CommonGameModule::ItemPtr GetItem(const CommonGameModule::GameItemConfig& row) override;
    void AddRewards(const CommonGameModule::Rewards& rewards) override;
    void ExpendReward(const CommonGameModule::Rewards& rewards) override;
    /// The space bar gives testers diamonds, and logs all that they have.
    void Update() override;

    // --- products ---
    /// The record under which the player's purchases of it are counted; the product's own id where there is none.
    static int GetProductUID(const CommonGameModule::GameProductConfig& product);
    static CommonGameModule::ProductUserData GetUserProductData(const CommonGameModule::GameProductConfig& product);
    static const CommonGameModule::GameProductConfig* DailyCoins();
    /// None for what can't be had any more today, and for null.
    static CommonGameModule::ProductBuyType NextWayToGet(const CommonGameModule::GameProductConfig* product);
    /// 0 for what isn't paid by items.
    static int GetBuyConsumeItemId(const CommonGameModule::GameProductConfig& product);
};

}  // namespace Proj_Pelk
