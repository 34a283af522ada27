#include <gtest/gtest.h>

#include "games/watersort/rewards/RewardSystem.h"

using namespace DrombPuzzle;

namespace {

struct Gift : IRewardDataBase {
    static inline std::string told;
    void GetReward(RewardShow show) override {
        for (const bool each : {show.coins, show.window, show.waits}) told += each ? '+' : '-';
    }
};

TEST(RewardSystem, OnlyTheLastOfABatchShowsItself) {
    std::vector<Gift> gifts(3);
    for (const auto& [shows, told] : {std::pair(true, "+-++-++++"), std::pair(false, "+--+--+--")}) {
        Gift::told.clear();
        RewardSystem<Gift>::GetRewards(gifts, {.coins = true, .window = shows});
        EXPECT_EQ(Gift::told, told);
    }
}

}  // namespace
