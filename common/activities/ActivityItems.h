#pragma once
#include "common/items/ItemBase.h"

namespace CommonGameModule {

namespace Activity {

/// Values of `GameItemConfig::type1` that belong to activities, and of `type2` below them.
enum class ItemType : int { Currency = 1, Exp = 2, Package = 9, Special = 10 };
enum class ExpItem : int { PlayerExp, PassPortExp, AchievementPoint, TaskLivenessPoint, LimitTimeTaskLivenessPoint };
enum class SpecialItem : int {
    SignDateRetro,
    ActiveRetro,
    LoginRetro,
    HighTraffic,
    DailyTaskRefresh,
    GrowthFund,
    RandStoreImmedityOverCD,
    RandStoreHandRefresh,
};

}  // namespace Activity

/// Makes the items that only an activity knows. This one makes none.
class ActivityFactoryBase : public IFactory<ItemPtr> {
public:
    /// Null, with an error line, for an item without a row.
    const GameItemConfig* const ItemConfig;

    explicit ActivityFactoryBase(int itemId);
    ItemPtr Produce() override { return nullptr; }

protected:
    template <class Kind>
    bool Is(Activity::ItemType type, Kind kind) const {
        return ItemConfig && ItemConfig->type1 == static_cast<int>(type) && ItemConfig->type2 == static_cast<int>(kind);
    }
};

}  // namespace CommonGameModule
