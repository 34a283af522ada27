#pragma once
#include "common/items/ItemBase.h"

// The kinds of items that most games know, by the types of their rows: `FactoryBase(row.id).Produce()`.
namespace CommonGameModule {

enum class ItemType : int { VirtualItem = 1, PackageItem = 2 };
enum class VirtualItem : int { Gold = 1, Diamond = 2 };
enum class PackageItem : int { OpenAuto = 1, OepnManual = 2 };

/// Counted when it comes, and taken away when it is used.
class VirtualItemBase : public ItemBase {
public:
    using ItemBase::ItemBase;
    void Use(int64_t count) override;
};
class VirtualItem_Gold : public VirtualItemBase {
    using VirtualItemBase::VirtualItemBase;
};
class VirtualItem_Diamond : public VirtualItemBase {
    using VirtualItemBase::VirtualItemBase;
};

/// Holds other items; each opening draws anew.
class PackageItemBase : public ItemBase {
public:
    using ItemBase::ItemBase;
    Rewards ItemToReward(int64_t count) override;
    void Use(int64_t count) override;
};
/// Opens as soon as it comes.
class PackageItem_OpenAuto : public PackageItemBase {
public:
    using PackageItemBase::PackageItemBase;
    void AddItem(int64_t count) override { Use(count); }
};
/// Is kept until the player opens it.
class PackageItem_OepnManual : public PackageItemBase {
public:
    using PackageItemBase::PackageItemBase;
    void AddItem(int64_t count) override;
    void Use(int64_t count) override;
};

/// Makes the item object for a row. Null, with an error line, for an id without one.
class FactoryBase : public IFactory<ItemPtr> {
public:
    explicit FactoryBase(int itemId);
    ItemPtr Produce() override;

protected:
    const GameItemConfig* const ItemConfig;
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

}  // namespace CommonGameModule
