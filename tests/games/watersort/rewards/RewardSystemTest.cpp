#include <gtest/gtest.h>

#include "games/watersort/rewards/RewardSystem.h"

using namespace DrombPuzzle;

namespace {

struct Gift : IRewardDataBase {
    static inline std::string told;
    void GetReward(const Args& args) override {
        told += args[0].As<std::string>();
        for (size_t i = 1; i < args.Count(); ++i) told += args[i].As<bool>() ? '+' : '-';
    }
};

TEST(RewardSystem, OnlyTheLastOfABatchShowsItself) {
    std::vector<Gift> gifts(3);
    for (const auto& [shows, told] : {std::pair(true, "a-+a-+a++"), std::pair(false, "a--a--a--")}) {
        Gift::told.clear();
        RewardSystem<Gift>::GetRewards(gifts, Args::Of("a", shows));
        EXPECT_EQ(Gift::told, told);
    }
}

}  // namespace
