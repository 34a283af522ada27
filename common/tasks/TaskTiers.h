#pragma once
#include "common/activities/ActivityConfigRows.h"
#include "common/items/RewardData.h"

namespace CommonGameModule::Activity::Task {

// What drawing tasks anew asks for; see ExtraRefreshTiers. `id` is that of the row, for the log.

/// Of the first tier that costs items: "1000_50;1001_2". Broken parts are logged and cost nothing.
Rewards TierPrice(const ExtraRefreshTiers& tiers, int id);
/// 0 for a text that is no number, -1 for a tier that there isn't.
int TierVideos(const ExtraRefreshTiers& tiers, int tier, int id);

/// ExtraRefreshTiers::Kind; 0 for a tier that there isn't.
int TierKind(const ExtraRefreshTiers& tiers, int tier);
/// Uses allowed in a period: -1 is no limit, and 0 also stands for a tier that there isn't.
int TierLimit(const ExtraRefreshTiers& tiers, int tier);
/// Whether the price is there, or the videos were seen.
bool TierIsPaid(const ExtraRefreshTiers& tiers, int tier, const Rewards& price, int seen, int needed);
bool PlayerHas(const Rewards& price);
/// Whether another use stays within the limit.
bool TierHasUses(const ExtraRefreshTiers& tiers, int tier, const std::vector<int>& uses);
void CountUse(std::vector<int>& uses, int tier);

}  // namespace CommonGameModule::Activity::Task
