#pragma once
#include "games/watersort/data/ConfigMgr.h"

namespace DrombPuzzle {

/// `count` draws from entries {item type, least, most, weight}; the values are places in `entries`. Props that are
/// still locked take no part. Empty where nothing can be drawn.
std::vector<RandomData> GetRandomRewardData(const std::vector<GameFramework::BaseConfig::ListArrayInt>& entries,
                                            int count);
/// `count` entries of one award set; empty for an unknown set.
std::vector<std::vector<int>> InitRandomReward(int awardId, bool video, int count);
std::vector<std::vector<int>> InitRandomReward(const std::vector<int>& awardIds, bool video, int count);

}  // namespace DrombPuzzle
