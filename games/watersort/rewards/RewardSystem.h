#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/rewards/ComRewardData.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

/// One thing that was given and is still to be shown.
struct RewardGetPop {
    ItemType itemType = ItemType::Coin;
    int param01 = 0, param02 = 0;
    bool isNeedFlyAnim = false;
};

/// All of them, the next one last. Those that nobody has seen end with the game.
struct WaitingRewards : GameFramework::SingleClass<WaitingRewards> {
    std::vector<RewardGetPop> pops;
    int coinsShown = 0;  // by the windows of this row, which fly into the purse behind the last one
};

/// Base of what hands out rewards of one kind.
template <class T>
class RewardSystem : public Object {
    static_assert(std::is_base_of_v<IRewardDataBase, T>);

public:
    static std::vector<RewardGetPop>& RewardGetPops() { return WaitingRewards::Instance().pops; }

    virtual std::vector<T> RefreshRewardDatas(const Args&) { return MakeDefaultRewards(1); }
    virtual T RefreshRewardData(const Args&) { return GetDefaultRewardData(); }
    /// What stands in where tables say nothing: ten coins.
    virtual T GetDefaultRewardData() {
        T reward;
        reward.RewardId = -1;
        reward.RewardNum = 10;
        return reward;
    }

    std::vector<T> MakeDefaultRewards(int count) {
        std::vector<T> rewards;
        for (int i = 0; i < count; ++i) rewards.push_back(GetDefaultRewardData());
        return rewards;
    }
    /// Null gives the default one.
    void GetRewards(T* reward, RewardShow show) {
        if (reward) return reward->GetReward(show);
        GetDefaultRewardData().GetReward(show);
    }
    /// Only the last of them opens its window; those of the others come behind it.
    static void GetRewards(std::vector<T>& rewards, RewardShow show) {
        for (T& reward : rewards)
            reward.GetReward(
                {.coins = show.coins, .window = show.window && &reward == &rewards.back(), .waits = show.window});
    }
    static void ShowRewardPopStatic() {
        if (!WaitingRewards::TryGet() || RewardGetPops().empty()) return;
        std::vector<RewardGetPop>& waiting = RewardGetPops();
        const RewardGetPop pop = waiting.back();
        waiting.pop_back();
        Home::I().popups.Hold(
            OpenWindow("GetTaskRewardUI", Args::Of(pop.itemType, pop.param01, pop.param02, pop.isNeedFlyAnim)));
    }
};

}  // namespace DrombPuzzle
