#include "games/parking/player/ItemControl.h"

#include "common/items/ItemKinds.h"
#include "common/statistics/GameStatistics.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"

using namespace CommonGameModule;
using Statistics = GameStatisticsExpansion;

namespace Proj_Tavik {

namespace {

void LogReward(int item, int64_t count) { CLog::Log(Format("获得了道具: {0} - {1}", item, count)); }

/// Tickets are kept as a statistic of their own id.
void AddTickets(int item, int count, int reportKind) {
    Statistics::AddEventCount(item, count);
    ReportMediator::ReportItemGet(reportKind, count, int(Statistics::GameValue(item)));
}

/// Opened as it comes, whatever its row says: no window here would open it later.
struct Gift : PackageItemBase {
    using PackageItemBase::PackageItemBase;
    void AddItem(int64_t count) override { Use(count); }
    /// The game hears of it next, and opens it then.
    void AddItemOnlyModel(int64_t) override {}
    void Use(int64_t count) override {
        GlobalItemManager& owned = GlobalItemManager::Instance();
        if (owned.CheckItemCount(ItemConfig->id, count)) owned.ExpendReward({{ItemConfig->id, count}});
        PackageItemBase::Use(count);
    }
};

bool IsGift(const GameItemConfig* row) {
    return row && CommonGameModule::ItemType(row->type1) == CommonGameModule::ItemType::PackageItem &&
           (PackageItem(row->type2) == PackageItem::OpenAuto || PackageItem(row->type2) == PackageItem::OepnManual);
}

}  // namespace

ItemPtr ItemManager::GetItem(const GameItemConfig& row) {
    if (IsGift(&row)) return std::make_shared<Gift>(row.id);
    // Tickets, energy and UFOs have no kind of their own: they are counted, and the game gives them.
    const ItemPtr known = FactoryBase(row.id).Produce();
    return known ? known : std::make_shared<ItemBase>(row.id);
}

void ItemManager::AddRewards(const Rewards& rewards) {
    bool payForSkin = false;  // the last look among them was owned already
    for (const RewardData& reward : rewards) {
        const int count = int(reward.itemCount);
        LogReward(reward.itemId, reward.itemCount);
        switch (reward.itemId) {
            case Gold: User().AddGold(count, true); break;
            case Energy: User().AddChallengeStrength(count, "Fortune Wheel"); break;
            case DayPoints:
            case WeekPoints: break;
            case TimeTicket: AddTickets(TimeTicket, count, 7); break;
            case StepTicket: AddTickets(StepTicket, count, 8); break;
            case Ufo:
                PlayerRecords::AddUFO(count);
                ReportMediator::ReportItemGet(9, count, PlayerRecords::Bus().ufoNum);
                break;
            default:
                if (IsGift(ItemConfigMgr::Instance().dicGameItem.Find(reward.itemId)))
                    Gift(reward.itemId).Use(count);
                else
                    payForSkin = !GetSkin(reward.itemId);
        }
    }
    if (!payForSkin) return;
    User().AddGold(ForOwnedSkin);
    LogReward(Gold, ForOwnedSkin);
}

void ItemManager::ExpendReward(const Rewards& rewards) {
    for (const RewardData& each : rewards)
        if (each.itemId == Gold) User().SpendGold(int(each.itemCount), true);
}

bool ItemManager::GetSkin(int id) {
    if (Skins().GetGameSkinDataWithID(id).get_status != GameSkinData::Missing) return false;
    const ISkin* row = Skins().GetSkinConfigByID(id);
    if (!row) return true;  // nothing to give
    Skins().Give(id);
    User().SetUseSkinIDWithSkinType(SkinTP(row->skin_tp), id);
    return true;
}

void ItemManager::UpdateGoldNum(int gold) { GlobalItemManager::Instance().SetItem(Gold, gold); }

void ItemControl::OnInit() {
    itemManager = GameFramework::DataManagerPool::GetModel<ItemManager>();
    RefreshGoldNum(User().userData.gold);
}

void ItemControl::RefreshGoldNum(int gold) {
    if (itemManager)
        itemManager->UpdateGoldNum(gold);
    else
        CLog::LogByColor(1, 0, 0, 1, "itemManager==null");
}

}  // namespace Proj_Tavik
