#include "games/drawline/items/ItemManager.h"

#include "common/items/ItemKinds.h"
#include "common/statistics/GameStatistics.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeHelper.h"
#include "games/drawline/data/Stat.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace CommonGameModule;

namespace Proj_Quib::Item {

void ItemManager::OnInit() {
    if (GameFramework::GlobalData::UseGameCollectionNetVersion) return Log::Error("请切换到网络策略");
    GameItemDataManager::OnInit();
}

void ItemManager::TellCoins() {
    GameStatisticsExpansion::SetEventCount(Stat::Coins,
                                           GlobalItemManager::Instance().GetItemCount(ItemConst::ItemId_Gold));
}

ItemPtr ItemManager::GetItem(const GameItemConfig& row) { return FactoryBase(row.id).Produce(); }

void ItemManager::AddRewards(const Rewards& rewards) {
    for (const RewardData& each : rewards)
        Log::Info("获得了道具: " + ToText(each.itemId) + " - " + ToText(each.itemCount));
    TellCoins();
}

void ItemManager::ExpendReward(const Rewards& rewards) {
    for (const RewardData& each : rewards)
        Log::Info("消耗了道具: " + ToText(each.itemId) + " - " + ToText(each.itemCount));
    TellCoins();
}

GameFramework::DateTime ItemManager::GetNowDateTime() {
    const int64_t server = ZephSDK::SDKToolManager::Instance().GetServerTimeByServerTimeZone();
    return server < 1 ? GameFramework::DateTime::Now() : GameFramework::TimeHelper::ToDateTime(server);
}

}  // namespace Proj_Quib::Item

namespace Proj_Quib {

namespace {

ItemPtr Made(int itemId) {
    const GameItemConfig* row = ItemConfigMgr::Instance().GetGameItemConfig(itemId);
    return row ? GlobalItemManager::Instance().GetItem(row) : nullptr;
}

}  // namespace

bool ItemControl::CheckItemCount(int itemId, int64_t count) const {
    return GlobalItemManager::Instance().CheckItemCount(itemId, count);
}

void ItemControl::AddItem(int itemId, int64_t count) {
    if (const ItemPtr item = Made(itemId)) item->AddItem(count);
}

void ItemControl::UseItem(int itemId, int64_t count) {
    if (const ItemPtr item = Made(itemId)) item->Use(count);
}

}  // namespace Proj_Quib
