#include "games/colourparking/toolkit/ItemControl.h"

#include "common/items/GlobalItemManager.h"

using namespace CommonGameModule;

namespace Proj_Pelk {

namespace {
ItemPtr Made(int itemId) {
    const GameItemConfig* row = ItemConfigMgr::Instance().GetGameItemConfig(itemId);
    return row ? GlobalItemManager::Instance().GetItem(row) : nullptr;
}
}  // namespace

void ItemControl::AddItem(int itemId, int64_t count) {
    if (const ItemPtr item = Made(itemId)) item->AddItem(count);
}

void ItemControl::UseItem(int itemId, int64_t count) {
    if (const ItemPtr item = Made(itemId)) item->Use(count);
}

int64_t ItemControl::GetItemCount(int itemId) const { return GlobalItemManager::Instance().GetItemCount(itemId); }
bool ItemControl::CheckItemCount(int itemId, int64_t count) const {
    return GlobalItemManager::Instance().CheckItemCount(itemId, count);
}
int64_t ItemControl::GoldCount() const { return GetItemCount(ItemConst::ItemId_Gold); }

}  // namespace Proj_Pelk
