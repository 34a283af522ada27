#pragma once
#include "common/items/GameItemDataManager.h"
#include "framework/core/games/ControlBase.h"

namespace Proj_Quib::Item {

/// Keeps the player's items: the shared modules count them, this stores them.
class ItemManager : public CommonGameModule::GameItemDataManager {
public:
    void OnInit() override;
    CommonGameModule::ItemPtr GetItem(const CommonGameModule::GameItemConfig& row) override;
    void AddRewards(const CommonGameModule::Rewards& rewards) override;
    void ExpendReward(const CommonGameModule::Rewards& rewards) override;
    GameFramework::DateTime GetNowDateTime() override;
    /// The skin pages show and watch a statistic of the coins.
    static void TellCoins();
};

}  // namespace Proj_Quib::Item

namespace Proj_Quib {

/// How screens give, use and count items. Coins of the skin pages are items; the gold of the levels is not: see
/// `Skin::SkinControl::CurMoney`.
class ItemControl : public GameFramework::ControlBase<ItemControl> {
public:
    bool CheckItemCount(int itemId, int64_t count) const;
    void AddItem(int itemId, int64_t count);
    void UseItem(int itemId, int64_t count);
};

}  // namespace Proj_Quib
