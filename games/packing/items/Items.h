#pragma once
#include "common/items/ItemBase.h"

// The kinds of items that this game knows, by the types of their rows.
namespace Proj_Sarn::Item {

using CommonGameModule::ItemPtr;

enum class ItemType : int { VirtualItem = 1, PackageItem = 2 };
enum class VirtualItem : int { Gold = 1, Diamond = 2 };
enum class PackageItem : int { OpenAuto = 1, OepnManual = 2 };

class VirtualItemBase : public CommonGameModule::ItemBase {
    using ItemBase::ItemBase;
};
class VirtualItem_Gold : public VirtualItemBase {
    using VirtualItemBase::VirtualItemBase;
};
class VirtualItem_Diamond : public VirtualItemBase {
    using VirtualItemBase::VirtualItemBase;
};
class PackageItemBase : public CommonGameModule::ItemBase {
    using ItemBase::ItemBase;
};
class PackageItem_OpenAuto : public PackageItemBase {
    using PackageItemBase::PackageItemBase;
};
class PackageItem_OepnManual : public PackageItemBase {
    using PackageItemBase::PackageItemBase;
};

/// Makes the item object for a row. Null, with an error line, for an id without one.
class FactoryBase : public CommonGameModule::IFactory<ItemPtr> {
public:
    explicit FactoryBase(int itemId);
    ItemPtr Produce() override;

protected:
    const CommonGameModule::GameItemConfig* const ItemConfig;
};
class VirtualItem_Factory : public FactoryBase {
public:
    using FactoryBase::FactoryBase;
    ItemPtr Produce() override;
};
class PackageItem_Factory : public FactoryBase {
public:
    using FactoryBase::FactoryBase;
    ItemPtr Produce() override;
};

}  // namespace Proj_Sarn::Item
