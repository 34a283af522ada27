#include "games/packing/items/Items.h"

#include "common/items/ItemConfigMgr.h"

using namespace CommonGameModule;

namespace Proj_Sarn::Item {

FactoryBase::FactoryBase(int itemId) : ItemConfig(ItemConfigMgr::Instance().dicGameItem.Find(itemId)) {
    if (!ItemConfig) Log::Error("无法创建当前道具 id :" + ToText(itemId));
}

ItemPtr FactoryBase::Produce() {
    if (!ItemConfig) return nullptr;
    switch (static_cast<ItemType>(ItemConfig->type1)) {
        case ItemType::VirtualItem: return VirtualItem_Factory(ItemConfig->id).Produce();
        case ItemType::PackageItem: return PackageItem_Factory(ItemConfig->id).Produce();
    }
    return nullptr;
}

ItemPtr VirtualItem_Factory::Produce() {
    if (!ItemConfig) return nullptr;
    switch (static_cast<VirtualItem>(ItemConfig->type2)) {
        case VirtualItem::Gold: return std::make_shared<VirtualItem_Gold>(ItemConfig->id);
        case VirtualItem::Diamond: return std::make_shared<VirtualItem_Diamond>(ItemConfig->id);
    }
    return nullptr;
}

ItemPtr PackageItem_Factory::Produce() {
    if (!ItemConfig) return nullptr;
    switch (static_cast<PackageItem>(ItemConfig->type2)) {
        case PackageItem::OpenAuto: return std::make_shared<PackageItem_OpenAuto>(ItemConfig->id);
        case PackageItem::OepnManual: return std::make_shared<PackageItem_OepnManual>(ItemConfig->id);
    }
    return nullptr;
}

}  // namespace Proj_Sarn::Item
