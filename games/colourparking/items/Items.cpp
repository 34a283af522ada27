#include "games/colourparking/items/Items.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/InsertControl.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/street/UFOMono.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace CommonGameModule;
using namespace GameFramework;

namespace Proj_Pelk {

ItemPtr MakeItem(const GameItemConfig& row) {
    if (row.type1 == static_cast<int>(ItemType::PackageItem)) {
        const auto kind = static_cast<PackageItem>(row.type2);
        return kind == PackageItem::OpenAuto || kind == PackageItem::OepnManual ? std::make_shared<ItemBase>(row.id)
                                                                                : nullptr;
    }
    if (row.type1 != static_cast<int>(ItemType::VirtualItem)) return nullptr;
    switch (static_cast<VirtualItem>(row.type2)) {
        case VirtualItem::Gold: return std::make_shared<VirtualItem_Gold>(row.id);
        case VirtualItem::Diamond: return std::make_shared<ItemBase>(row.id);
        case VirtualItem::Skin: return std::make_shared<VirtualItem_Skin>(row.id);
        case VirtualItem::ConsumableItem: return std::make_shared<VirtualItem_ConsumableItem>(row.id);
        case VirtualItem::ReliveItem: return std::make_shared<VirtualItem_ReliveItem>(row.id);
    }
    return nullptr;
}

// --- coins ---

namespace {
void TellCoins(int64_t change) {
    GameStatisticsExpansion::AddEventCount(VirtualItem_Gold::Statistic, change);
    MsgDispatcher::SendMessage(Msg::ItemGet_Coin, {change});
}
}  // namespace

void VirtualItem_Gold::AddItem(int64_t count) {
    ItemBase::AddItem(count);
    TellCoins(count);
}

void VirtualItem_Gold::AddItemOnlyModel(int64_t count) {
    ItemBase::AddItemOnlyModel(count);
    TellCoins(count);
}

// --- skins ---

void VirtualItem_Skin::AddItem(int64_t skinId) {
    ItemBase::AddItem(1);
    SkinControl::I().UnlockSkin(SkinControl::I().GetSkinConfig(skinId));
}

void VirtualItem_Skin::Use(int64_t skinId) { SkinControl::I().UseSkin(SkinControl::I().GetSkinConfig(skinId)); }

// --- props ---

namespace {

void Tip(const char* key) { TipControl::I().ShowTip(LangText(key)); }

SceneObject* LevelScreen() {
    BaseUI* screen = UIModule::I().GetUI("GameUI");
    return screen ? screen->gameObject.Get() : nullptr;
}

}  // namespace

void VirtualItem_ConsumableItem::AddItem(int64_t count) {
    ItemBase::AddItem(count);
    MsgDispatcher::SendMessage(Msg::ItemGet_ConsumableItem, {ItemConfig});
}

void VirtualItem_ConsumableItem::Use(int64_t count) {
    MsgDispatcher::SendMessage(Msg::ItemGet_ConsumableItem, {ItemConfig});
    GameManager* level = GameManager::Instance();
    auto* line = WaitCarPensonGenerate::Instance();
    const auto kind = static_cast<ConsumableItemType>(ItemConfig ? ItemConfig->id : 0);
    const bool isProp = kind == ConsumableItemType::RefreshCar || kind == ConsumableItemType::RemoveCar ||
                        kind == ConsumableItemType::SortCar;
    if (!isProp || !level || !line || level->IsPause()) return;  // the board that is seen is over, or about to go
    MsgDispatcher::SendMessage(Msg::SetInitState, {false});
    if (level->IsUsingItem) return Tip("GameUI.PropUsing");
    const auto spend = [&] { ItemBase::AddItem(-count); };

    if (kind == ConsumableItemType::SortCar) {
        if (!line->CheckUseSortCarColorProp()) return Tip("GameUI.TipAlreadySort");
        spend();
        level->SetUsingItem(true, kind);
        line->SortCarColorProp(LevelScreen());
    } else if (kind == ConsumableItemType::RemoveCar) {
        if (!level->CheckUseRemoveCarProp()) return Tip("GameUI.TipNoneCarToRemove");
        spend();
        level->SetUsingItem(true, kind);
        UFOMono::Instance()->AwaitCar();
    } else {
        if (!level->CheckUseRefreshCarProp()) return Tip("GameUI.TipNoneCarToRefresh");
        spend();
        level->RefreshCarColorProp();
        EffectModule::I().Show(3, LevelScreen());
    }
}

// --- revive ---

void VirtualItem_ReliveItem::AddItem(int64_t count) {
    Use(count);
    MsgDispatcher::SendMessage(Msg::ItemGet_ConsumableItem, {ItemConfig});
}

void VirtualItem_ReliveItem::Use(int64_t) {
    GameManager* level = GameManager::Instance();
    ParkingControl* spots = ParkingControl::Instance();
    auto* line = WaitCarPensonGenerate::Instance();
    if (!level || !spots || !line) return;
    level->ContinueGame(false);
    ReportMediator::Instance().ReportGameRelive(LevelControl::I().CurrentID);
    UIShowHelper::Show("GameUI");
    if (spots->HasWatchADParking()) spots->UnlockWatchAdParking();
    level->SetUsingItem(true, ConsumableItemType::SortCar);
    line->SortCarColorProp(LevelScreen());
    MsgDispatcher::SendMessage(Msg::LevelContinue);
    InsertControl::I().HideBanner();
}

}  // namespace Proj_Pelk
