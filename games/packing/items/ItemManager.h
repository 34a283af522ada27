#pragma once
#include "common/items/GameItemDataManager.h"

namespace Proj_Sarn::Item {

/// The player's gold. The shared item model counts it; this stores what it counts.
class ItemManager : public CommonGameModule::GameItemDataManager {
public:
    /// Null before the game's records are there.
    static ItemManager* Instance() { return instance.Get(); }

    static int64_t GetGoldCount();
    /// Below 0 it is spent.
    static void AddGoldCount(int count);

    void OnInit() override;
    void UpdateDataCallBack(const std::string& text) override;
    void OnRelease() override;
    CommonGameModule::ItemPtr GetItem(const CommonGameModule::GameItemConfig& row) override;
    /// Tells it as `Msg::MoneyChange`.
    void AddRewards(const CommonGameModule::Rewards& rewards) override;
    GameFramework::DateTime GetNowDateTime() override { return GameFramework::DateTime::Now(); }

private:
    static inline Ref<ItemManager> instance;
};

}  // namespace Proj_Sarn::Item
