#include "games/drawline/skin/SkinUI.h"

#include "common/items/ItemConfigRows.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatistics.h"
#include "framework/components/VideoReward.h"
#include "framework/ui/OptionalParts.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Stat.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/skin/SkinControl.h"

using CommonGameModule::CommonMsgDispatcher;
using CommonGameModule::GameStatisticsExpansion;
using Proj_Quib::Skin::SkinControl;

namespace Proj_Quib::UI::MainMenu {

namespace {
constexpr int gold = CommonGameModule::ItemConst::ItemId_Gold;
}  // namespace

// --- a page's tab ---

void PageItem::Awake() {
    UIExtension::AddClick(gameObject.Get(), {this, [this](PointerEvent&) {
                                                 if (onClick) onClick(this);
                                             }});
}

void PageItem::Refresh() {
    UIExtension::SetSprite(pageIcon.Get(), type == chooseType ? "shiguan_xuanzhong" : "shiguan", "SkinUI");
}

// --- a skin ---

void SkinItem::Awake() {
    AddClick(btnLock, &SkinItem::UnlockSkin);
    AddClick(imgUseFlag, &SkinItem::UseSkin);
}

void SkinItem::RefreshLockButton() {
    if (btnLock) btnLock->SetInteractable(ItemControl::I().CheckItemCount(gold, config.skinUnlockParam));
    SetText(unlockCost, ToText(config.skinUnlockParam));
}

void SkinItem::Refresh() {
    const auto& worn = SkinControl::I().choosedSkinList();
    const bool has = SkinControl::I().GetAreUnlocked(config.skinID),
               wears = std::find(worn.begin(), worn.end(), config.skinID) != worn.end();
    RefreshLockButton();
    UIExtension::SetTexturesSpriteForAll(imgSkinIcon.Get(), config.icon);
    Show(btnLock, !has);
    Show(imgUseFlag, has);
    Show(imgAreUnlocked, !wears);
    Show(imgUsing, wears);
}

/// The skin comes first, then it is paid for.
void SkinItem::UnlockSkin() {
    if (!ItemControl::I().CheckItemCount(gold, config.skinUnlockParam)) return;
    SkinControl::I().Unlock(config.skinID);
    ItemControl::I().UseItem(gold, config.skinUnlockParam);
    UseSkin();
}

void SkinItem::UseSkin() {
    SkinControl::I().Wear(config.skinID);
    MsgDispatcher::SendMessage(Msg::SkinItemRefresh);
}

// --- the screen ---

void SkinUI::Awake() {
    AddClick(btnBack, &SkinUI::CloseSelf);
    const VideoReward coins([] { ItemControl::I().AddItem(gold, SkinControl::I().skinADReward); });
    coins.Bind(btnWatchAD.Get(), this);
    MsgDispatcher::AddEventListener(Msg::SkinItemRefresh, {this, [this](const Args&) { RefreshSkinItems(); }});
    CommonMsgDispatcher::AddEventListener(GameStatisticsExpansion::MessageKey(Stat::Coins),
                                          {this, [this](const Args&) { RefreshCoins(); }});
    for (const auto& [type, skins] : SkinControl::I().type_id_configMapping()) {
        auto* tab = NewItem<MainMenu::PageItem>(PageItem.Get(), pageLayout.Get());
        tab->type = type;
        tab->onClick = [this](const MainMenu::PageItem* clicked) { OnPageClick(clicked); };
        pages.push_back(tab);
    }
    if (!pages.empty()) OnPageClick(pages.front());
    SetText(txtADReward, ToText(SkinControl::I().skinADReward));
    RefreshCoins();
}

void SkinUI::OnPageClick(const MainMenu::PageItem* tab) {
    if (std::exchange(curType, tab->type) == tab->type) return;
    for (auto* page : pages) {
        page->chooseType = curType;
        page->Refresh();
    }
    ShowPage();
}

void SkinUI::ShowPage() {
    const auto* rows = SkinControl::I().type_id_configMapping().Find(curType);
    const size_t count = rows ? rows->Count() : 0;
    while (skinItems.size() < count)
        skinItems.push_back(NewItem<MainMenu::SkinItem>(SkinItem.Get(), skinContent.Get()));
    for (; skinItems.size() > count; skinItems.pop_back()) skinItems.back()->Dispose();
    RefreshSkinItems();
}

void SkinUI::RefreshSkinItems() {
    const auto* rows = SkinControl::I().type_id_configMapping().Find(curType);
    if (!rows) return;
    size_t next = 0;
    for (const auto& [id, row] : *rows) {
        if (next == skinItems.size()) return;
        skinItems[next]->config = row;
        skinItems[next++]->Refresh();
    }
}

void SkinUI::RefreshCoins() {
    if (!gameObject) return;  // the window goes a frame after it
    SetText(texCoinNum, ToText(GameStatisticsExpansion::GameValue(Stat::Coins)));
    for (auto* item : skinItems) item->RefreshLockButton();
}

}  // namespace Proj_Quib::UI::MainMenu
