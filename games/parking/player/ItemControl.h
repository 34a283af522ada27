#pragma once
#include "common/items/GameItemDataManager.h"
#include "framework/core/games/ControlBase.h"

namespace Proj_Tavik {

/// Turns what the shared modules give into the game's own: gold, energy, tickets, looks.
class ItemManager : public CommonGameModule::GameItemDataManager {
public:
    CommonGameModule::ItemPtr GetItem(const CommonGameModule::GameItemConfig& row) override;
    void AddRewards(const CommonGameModule::Rewards& rewards) override;
    /// Gold that a task or a shelf takes leaves the player's purse.
    void ExpendReward(const CommonGameModule::Rewards& rewards) override;
    GameFramework::DateTime GetNowDateTime() override { return GameFramework::DateTime::Now(); }
    /// The shared modules see the player's gold as an item.
    void UpdateGoldNum(int gold);

    static constexpr int ForOwnedSkin = 2000;  // gold, in place of a look that the player has
    enum ItemId : int {
        Gold = 1001,
        Energy = 1003,
        DayPoints = 1101,
        WeekPoints = 1102,
        SmallGift = 1201,
        BigGift = 1202,
        TimeTicket = 100009,
        StepTicket = 100010,
        Ufo = 100011
    };

private:
    /// False for one that the player has already.
    bool GetSkin(int id);
};

class ItemControl : public GameFramework::ControlBase<ItemControl> {
public:
    void RefreshGoldNum(int gold);
    void OnInit() override;

private:
    Ref<ItemManager> itemManager;
};

}  // namespace Proj_Tavik
