#pragma once
#include "common/items/ItemConfigRows.h"
#include "framework/core/games/ControlBase.h"

namespace Proj_Pelk {

/// How everybody gives, uses and counts the player's items; `items/` has what they do. Ids without an item do nothing.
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
