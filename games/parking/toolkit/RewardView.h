#pragma once
#include "common/items/ItemConfigRows.h"
#include "engine/canvas/Image.h"

namespace Proj_Tavik {

/// A reward as screens show it.
struct RewardView {
    int kind = 0;  // an `ItemManager::ItemId`, or a look
    int64_t amount = 0;

    /// A look that the player has already is shown as the gold that he gets for it.
    static RewardView Of(int kind, int64_t amount);
    static std::vector<RewardView> Of(const std::vector<CommonGameModule::ListArrayLong>& rewards);
    bool IsSkin() const;
    void ShowIcon(Image* image) const;
    /// To the player, in one save with what was done for it. A look is put into use, too; one
    /// that he has already is paid in gold.
    void Give(const std::string& reportedAs) const;
};

}  // namespace Proj_Tavik
