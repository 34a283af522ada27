#include "common/tasks/TaskTiers.h"

#include "common/items/GlobalItemManager.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule::Activity::Task {

namespace {

template <class List>
auto At(const List& list, int place, typename List::value_type otherwise = {}) {
    return place >= 0 && place < static_cast<int>(list.size()) ? list[static_cast<size_t>(place)] : otherwise;
}

}  // namespace

Rewards TierPrice(const ExtraRefreshTiers& tiers, int id) {
    const int tier = tiers.TierOf(ExtraRefreshTiers::Items);
    if (tier < 0) return {};
    const std::string text = At(tiers.extraParams, tier);
    if (text.empty()) return CLog::Error("参数为空", id), Rewards();
    Rewards price;
    for (const std::string& part : Split(text, ';', false)) {
        const auto pieces = Split(part, '_');
        const auto item = ParseInt(pieces[0]);
        const auto count = pieces.size() > 1 ? ParseInt64(pieces[1]) : std::nullopt;
        if (item && count && *count >= 0)
            price.emplace_back(*item, *count);
        else
            CLog::Error("刷新参数格式错误", id);
    }
    return price;
}

int TierVideos(const ExtraRefreshTiers& tiers, int tier, int id) {
    if (tier < 0) return -1;
    const auto videos = ParseInt(At(tiers.extraParams, tier));
    if (!videos || *videos < 0) CLog::Error("刷新参数错误", id, tier);
    return std::max(0, videos.value_or(0));
}

int TierKind(const ExtraRefreshTiers& tiers, int tier) { return At(tiers.extraCondition, tier); }
int TierLimit(const ExtraRefreshTiers& tiers, int tier) { return At(tiers.extraRefreshTimes, tier); }

bool TierHasUses(const ExtraRefreshTiers& tiers, int tier, const std::vector<int>& uses) {
    const int limit = TierLimit(tiers, tier);
    return limit == -1 || At(uses, tier) < limit;
}

void CountUse(std::vector<int>& uses, int tier) {
    if (static_cast<int>(uses.size()) <= tier) uses.resize(static_cast<size_t>(tier) + 1);
    ++uses[static_cast<size_t>(tier)];
}

bool PlayerHas(const Rewards& price) {
    return std::all_of(price.begin(), price.end(), [](const RewardData& each) {
        return each.itemCount == 0 || GlobalItemManager::Instance().CheckItemCount(each.itemId, each.itemCount);
    });
}

bool TierIsPaid(const ExtraRefreshTiers& tiers, int tier, const Rewards& price, int seen, int needed) {
    switch (TierKind(tiers, tier)) {
        case ExtraRefreshTiers::Items: return PlayerHas(price);
        case ExtraRefreshTiers::Videos: return seen >= needed;
        default: return false;
    }
}

}  // namespace CommonGameModule::Activity::Task
