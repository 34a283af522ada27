#include "common/items/ItemBase.h"

#include "common/items/GlobalItemManager.h"
#include "common/items/ItemMsg.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "sdk/managers/ReportManager.h"

namespace CommonGameModule {

ItemBase::ItemBase(int itemId) : ItemConfig(ItemConfigMgr::Instance().dicGameItem.Find(itemId)) {}

void ItemBase::AddItem(int64_t count) {
    if (!GameFramework::GlobalData::UseGameCollectionNetVersion)
        GlobalItemManager::Instance().AddRewards(ItemToReward(count));
}

void ItemBase::AddItemOnlyModel(int64_t count) { GlobalItemManager::Instance().AddRewardsModel(ItemToReward(count)); }

Rewards ItemBase::ItemToReward(int64_t count) { return ItemConfig ? Rewards{{ItemConfig->id, count}} : Rewards(); }

void ItemBase::Use(int64_t count) {
    if (!ItemConfig) return;
    GameFramework::MsgDispatcher::SendMessage(ItemMsg::Use, {ItemConfig->id, count});
    auto& reports = ZephSDK::ReportManager::Instance();
    const auto record = reports.GetNewReportJsonData<ZephSDK::NewReport::JsonProperties::item_use>(true, false);
    record->item_id = ItemConfig->id;
    record->item_game = ItemConfig->item_game;
    record->item_type1 = ItemConfig->type1;
    record->item_type2 = ItemConfig->type2;
    reports.NewReport_item_use(record);
}

}  // namespace CommonGameModule
