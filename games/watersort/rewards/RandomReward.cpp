#include "games/watersort/rewards/RandomReward.h"

#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle {

namespace {

/// Whether the player can get something of that type yet: of props only those that are unlocked.
bool IsOpen(int itemType) {
    const auto type = static_cast<ItemType>(itemType);
    if (type < ItemType::Revoca || type > ItemType::AddCup) return true;
    const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);
    return prop && prop->IsUnlock();
}

}  // namespace

std::vector<RandomData> GetRandomRewardData(const std::vector<GameFramework::BaseConfig::ListArrayInt>& entries,
                                            int count) {
    std::vector<RandomData> candidates, drawn;
    for (size_t i = 0; i < entries.size(); ++i) {
        const std::vector<int>& entry = entries[i].datas;
        if (entry.size() == 4 && IsOpen(entry[0])) candidates.emplace_back(static_cast<int>(i), entry[3]);
    }
    while (!candidates.empty() && static_cast<int>(drawn.size()) < count)
        drawn.push_back(*RandomHelper::GetRandomWeight(candidates));  // as likely as their weights say
    return drawn;
}

std::vector<std::vector<int>> InitRandomReward(int awardId, bool video, int count) {
    const NormalAwardConfig* award = ConfigMgr::Instance().dicNormalAward.Find(awardId);
    if (!award) return {};
    const auto& entries = video ? award->ADAwards : award->FreeAwards;
    std::vector<std::vector<int>> rewards;
    for (const RandomData& drawn : GetRandomRewardData(entries, count))
        rewards.push_back(entries[static_cast<size_t>(drawn.Value)].datas);
    constexpr int afterFree = 1, afterVideo = 2;
    if (!rewards.empty() && award->BestTime == (video ? afterVideo : afterFree))
        RandomHelper::Random(rewards) = award->BestAward;
    return rewards;
}
std::vector<std::vector<int>> InitRandomReward(const std::vector<int>& awardIds, bool video, int count) {
    if (awardIds.empty()) return {};
    return InitRandomReward(RandomHelper::Random(awardIds), video, count);
}

}  // namespace DrombPuzzle
