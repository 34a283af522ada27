#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule {

/// So many of an item, given or taken.
struct RewardData {
    int itemId = 0;
    int64_t itemCount = 0;
    int rewardOrder = 0;  // where it stands among others on screen

    RewardData() = default;
    RewardData(int itemId, int64_t itemCount, int rewardOrder = 0)
        : itemId(itemId), itemCount(itemCount), rewardOrder(rewardOrder) {}
    bool operator==(const RewardData&) const = default;
};

using Rewards = std::vector<RewardData>;

}  // namespace CommonGameModule
