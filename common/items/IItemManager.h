#pragma once
#include "common/items/ItemBase.h"
#include "framework/core/time/DateTime.h"

namespace CommonGameModule {

/// A game's side of the item model; its item data manager implements it and hands itself to `GlobalItemManager::Init`.
class IItemManager {
public:
    virtual ~IItemManager() = default;
    /// Each frame.
    virtual void Update() {}
    /// The kind for a row; null for one that the game doesn't know.
    virtual ItemPtr GetItem(const GameItemConfig& row) = 0;
    /// The counts have been raised: the game's own effects follow.
    virtual void AddRewards(const Rewards& rewards) = 0;
    virtual void ExpendReward(const Rewards& rewards) = 0;
    /// The clock of all periods and stamps of items and products.
    virtual GameFramework::DateTime GetNowDateTime() = 0;
};

}  // namespace CommonGameModule
