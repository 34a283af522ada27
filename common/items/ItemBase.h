#pragma once
#include "common/items/ItemConfigRows.h"
#include "common/items/RewardData.h"

namespace CommonGameModule {

/// One kind of item. The games derive their kinds and make them in `IItemManager::GetItem`.
class ItemBase {
public:
    /// Null for an id without a row; such an item gives nothing.
    const GameItemConfig* const ItemConfig;

    explicit ItemBase(int itemId);
    virtual ~ItemBase() = default;

    /// Gives so many to the player; the running game hears of it.
    virtual void AddItem(int64_t count);
    /// Only counts them, without the game's effects.
    virtual void AddItemOnlyModel(int64_t count);
    /// What giving so many means: a package gives its content.
    virtual Rewards ItemToReward(int64_t count);
    /// Tells of the use. Kinds that are used up take themselves away in their own version.
    virtual void Use(int64_t count);
};

using ItemPtr = std::shared_ptr<ItemBase>;

/// Makes one thing, or nothing.
template <class T>
class IFactory {
public:
    virtual ~IFactory() = default;
    virtual T Produce() = 0;
};

}  // namespace CommonGameModule
