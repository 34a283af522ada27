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
    void GetRewards(T* reward, const Args& args) {
        if (reward) return reward->GetReward(args);
        GetDefaultRewardData().GetReward(args);
    }
    /// Only the last of them shows itself; all are told, behind the other arguments, whether one does.
    static void GetRewards(std::vector<T>& rewards, const Args& args) {
        const bool shows = args[1].template As<bool>();
        for (size_t i = 0; i < rewards.size(); ++i) {
            Args given;
            for (size_t place = 0; place < std::max<size_t>(2, args.Count()); ++place)
                given.Add(place == 1 ? Value(shows && i + 1 == rewards.size()) : args[place]);
            given.Add(shows);
            rewards[i].GetReward(given);
        }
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
