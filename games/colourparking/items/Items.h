#pragma once
#include "common/items/ItemBase.h"

// The kinds of items of this game, by the types of their rows.
namespace Proj_Pelk {

enum class ItemType : int { VirtualItem = 1, PackageItem = 2 };
enum class VirtualItem : int { Gold = 0, Diamond = 1, Skin = 3, ConsumableItem = 4, ReliveItem = 5 };
enum class PackageItem : int { OpenAuto = 1, OepnManual = 2 };

/// Null for types that the game doesn't know.
CommonGameModule::ItemPtr MakeItem(const CommonGameModule::GameItemConfig& row);

/// Coins: also counted in the statistics, and told to what shows them.
class VirtualItem_Gold : public CommonGameModule::ItemBase {
public:
    static constexpr int Statistic = 100001;
    using ItemBase::ItemBase;
    void AddItem(int64_t count) override;
    void AddItemOnlyModel(int64_t count) override;
    void Use(int64_t count) override { AddItem(-count); }
};

/// The count is a skin's id.
class VirtualItem_Skin : public CommonGameModule::ItemBase {
public:
    using ItemBase::ItemBase;
    void AddItem(int64_t skinId) override;
    void Use(int64_t skinId) override;
};

/// The three props of a level. One that can't do anything now isn't spent.
class VirtualItem_ConsumableItem : public CommonGameModule::ItemBase {
public:
    using ItemBase::ItemBase;
    void AddItem(int64_t count) override;
    void Use(int64_t count) override;
};

/// Takes effect as soon as it comes: the lost level goes on.
class VirtualItem_ReliveItem : public CommonGameModule::ItemBase {
public:
    using ItemBase::ItemBase;
    void AddItem(int64_t count) override;
    void Use(int64_t count) override;
};

}  // namespace Proj_Pelk
