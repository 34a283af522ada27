#include "games/packing/items/ItemManager.h"

#include "common/items/ItemKinds.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/Messages.h"

using namespace CommonGameModule;

namespace Proj_Sarn::Item {

namespace {
constexpr int gold = 1001;
}

int64_t ItemManager::GetGoldCount() { return GlobalItemManager::Instance().GetItemCount(gold); }

void ItemManager::AddGoldCount(int count) { GlobalItemManager::Instance().AddRewards({{gold, count}}); }

void ItemManager::OnInit() {
    instance = this;
    GameItemDataManager::OnInit();
}

void ItemManager::UpdateDataCallBack(const std::string& text) {
    CLog::LogByColor(1, 0, 0, 1, "Init json = " + ToText(text.size()) + " bytes");
    GameItemDataManager::UpdateDataCallBack(text);
}

void ItemManager::OnRelease() {
    GameItemDataManager::OnRelease();
    instance = nullptr;
}

ItemPtr ItemManager::GetItem(const GameItemConfig& row) { return FactoryBase(row.id).Produce(); }

void ItemManager::AddRewards(const Rewards&) { GameFramework::MsgDispatcher::SendMessage(Msg::MoneyChange); }

}  // namespace Proj_Sarn::Item
