/*
 * Runs the overlay on the board: its windows, props, coins, red dots and progress. Awake binds
 * taps and messages, Refresh sets everything up for a new board, and in between messages redraw
 * single parts. `hasStart` parts the time before the first move from the time after it, and
 * SetInitState moves the sides and swaps the settings button for pause accordingly. Whether a prop
 * can be used, or the level paused, hangs on the level's IsUsingItem.
 */
#include "games/colourparking/screens/GameUI.h"

#include "common/items/GlobalItemManager.h"
#include "common/items/ItemMsg.h"
#include "common/statistics/GameStatistics.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ItemManager.h"
#include "games/colourparking/luckybag/TimerControl.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace CommonGameModule;

namespace Proj_Pelk::UI::MainMenu {

namespace {
constexpr float Away = 420, Seconds = 0.35f;  // of what slides in and out
}  // namespace

void GameUI::Awake() {
    const auto opens = [this](const Outlet<Button>& button, const char* window) {
        OnTap(button, [this, window] { Open(window); });
    };
    opens(btnSetting, "SettingUI");
    opens(Btn_Shop, "MainShopUI");
    opens(img_Add, "MainShopUI");
    opens(Btn_SkinMall, "SkinMallUI");
    opens(Btn_Collection, "CollectionUI");
    opens(Btn_LuckyBag, "LuckyBagUI");
    AddClick(collectionIcon, [this] {
        AudioMediator::PlayClickAudio();
        Open("CollectionUI");
    });
    OnTap(btnPause, [this] {
        const GameManager* level = GameManager::Instance();
        // A prop in use holds the pause back; the player gets a tip instead of the window.
        if (level && level->IsUsingItem) return TellWhyNot();
        if (level) Open("PauseUI");
    });
    BindProps();
    // Only puts the sides out of view; they come in when Refresh calls SetInitState(true).
    SlideIn();

    // True brings the sides back, false stands for the first move.
    Listen(Msg::SetInitState, [this](const Args& args) { SetInitState(args.First<bool>()); });
    Listen(Msg::UpdatePersonCount, [this](const Args&) { UpdateCollectionProgress(); });
    Listen(Msg::ItemGet_Coin, [this](const Args&) { RefreshCoins(); });
    Listen(ItemMsg::RefreshStore, [this](const Args&) { RefreshRedDots(); });
    Listen(Msg::UpdateSkinMallRP, [this](const Args&) { RefreshRedDots(); });
    for (const char* news : {Msg::DateChange, Msg::OpenLuckyBag})
        Listen(news, [this](const Args&) { RefreshLuckyBagTimer(); });
    ListenShared(GameStatisticsExpansion::MessageKey(StatisticId::Now),
                 [this](const Args&) { RefreshLuckyBagTimer(); });
}

/// Of two quick taps the first counts: its window is about to come.
void GameUI::Open(const char* window, const Args& args) {
    // A tap that comes while a window from here is still held in `opened`, or while anything holds
    // the board, is dropped and not kept for later.
    if (!opened && !BoardHold::Any()) opened = UIShowHelper::Show(window, args);
}

void GameUI::Refresh() {
    const int level = LevelControl::I().GetlevelID();
    txtLevel->SetText(LangText("GameUI.level", level));
    // Needs both the level and at least one configured collection, so the button never leads to an
    // empty list.
    Show(Btn_Collection, level >= Setting().CollectionUnlocklevel && !ConfigMgr::Instance().dicCollection.Empty());
    // Has to pass true: that clears `hasStart`, without which the next first move would be
    // ignored.
    SetInitState(true);
    RefreshCoins();
    RefreshLuckyBagTimer();
    RefreshConsumableItemShow(0);
    UpdatePropButtons();
}

void GameUI::Restart_Click(bool force) {
    const GameManager* level = GameManager::Instance();
    // Beginning anew in the middle of a prop is refused unless forced.
    if (!force && level && level->IsUsingItem) return;
    AudioMediator::PlayClickAudio();
    LevelControl::I().ReplayLevel();
    SetInitState(true);
}

// --- before and after the first move ---

/// From beyond the edges. The top stays from then on; the sides come and go with the boards.
void GameUI::SlideIn() {
    objTop->SetAnchoredPosition({0, Away});
    // Only x changes; y stays as the template has it.
    objLeft->SetAnchoredPosition({-Away, objLeft->AnchoredPosition().y});
    objRight->SetAnchoredPosition({Away, objRight->AnchoredPosition().y});
    MoveAnchoredAxisTo(objTop.Get(), Axis::Y, 0, Seconds).SetEase(Ease::OutBack).SetUnscaled();
}

void GameUI::SetInitState(bool lobby) {
    // Only the first move counts, later ones would start the slide again. The way back to the
    // lobby state is never refused, so a replay can reset the screen at any time.
    if (!lobby && hasStart) return;
    hasStart = !lobby;
    // OutBack overshoots a little on arrival, InBack draws back a little before leaving.
    const Ease ease = lobby ? Ease::OutBack : Ease::InBack;
    MoveAnchoredAxisTo(objLeft.Get(), Axis::X, lobby ? 0 : -Away, Seconds).SetEase(ease).SetUnscaled();
    MoveAnchoredAxisTo(objRight.Get(), Axis::X, lobby ? 0 : Away, Seconds).SetEase(ease).SetUnscaled();
    Show(btnSetting, lobby);
    Show(btnPause, !lobby);
    // Hidden in both cases first, since ShowCollectionProgress may return without showing it.
    Show(CollectionProgressGo, false);
    if (!lobby) ShowCollectionProgress();
}

void GameUI::ShowCollectionProgress() {
    const LevelControl& levels = LevelControl::I();
    if (levels.GetlevelID() < Setting().CollectionUnlocklevel) return;
    const CollectionConfig* next = levels.mlevelDatamanager->GetUnlockingCollectionConfig();
    // Nothing is being unlocked at the moment, so the progress stays hidden.
    if (!next) return;
    UIExtension::SetSprite(collectionIcon.Get(), next->icon, next->Altas);
    Show(CollectionProgressGo, true);
    UpdateCollectionProgress();
}

void GameUI::UpdateCollectionProgress() {
    const auto* line = WaitCarPensonGenerate::Instance();
    const int total = line ? line->TotalCount() : 0;
    // The share of the line that is gone, rounded down: of 40 people with 25 remaining it is 15 *
    // 100 / 40 = 37%. An absent or empty line gives 0% and avoids a division by zero.
    collectionProgress->SetText(ToText(total == 0 ? 0 : (total - line->RemainingCount()) * 100 / total) + "%");
}

// --- the sides ---

void GameUI::RefreshCoins() {
    txt_Coin->SetText(ToText(ItemControl::I().GoldCount()));
    RefreshRedDots();
}

void GameUI::RefreshRedDots() {
    Show(skin_Rp, SkinControl::I().HaveRP());
    // The dot shows only while the daily coins can next be had for free.
    Show(shop_Rp, ItemManager::NextWayToGet(ItemManager::DailyCoins()) == ProductBuyType::Free);
}

void GameUI::RefreshLuckyBagTimer() {
    const TimerControl& day = TimerControl::I();
    const bool waits = day.CheckCanClaimLuckyBagToday(), ready = day.CheckCanClaimLuckyBagNow();
    Show(LuckyBag_Rp, ready);
    // Three cases, with `ready` asked first: it can be claimed now, it has been claimed today, or
    // it still waits and shows the time left. The time is held at 0, so that a late refresh shows
    // no negative countdown.
    txt_LuckyBagTimer->SetText(ready    ? LangText("GameUI.CanClaim")
                               : !waits ? LangText("GameUI.Claimed")
                                        : MathDefine::ToMMSS(std::max(day.LuckyBagLeftSeconds(), 0)));
}

// --- props ---

void GameUI::BindProps() {
    for (const Prop& each : props) {
        // The kind is copied into the handler, which outlives the loop.
        OnTap(each.use, [this, kind = each.kind] { UseProp(kind); });
        // The grey twin can still be tapped, to tell the reason.
        OnTap(each.grey, [this] { TellWhyNot(); });
    }
    Listen(ItemMsg::RefreshUserItem, [this](const Args& args) {
        // An id that belongs to no prop changes no prop's count, so coins need their own branch.
        const int item = args.First<int>();
        if (item == ItemConst::ItemId_Gold) RefreshCoins();  // also where some are spent
        RefreshConsumableItemShow(item);
    });
    for (const char* news : {Msg::UpdatePropBtn, Msg::UpdateRefreshCarColor})
        Listen(news, [this](const Args&) { UpdatePropButtons(); });
}

void GameUI::UseProp(ConsumableItemType prop) {
    const int item = static_cast<int>(prop);
    // With none left, the tap leads to the purchase of that very item.
    if (ItemControl::I().GetItemCount(item) > 0)
        ItemControl::I().UseItem(item, 1);
    else
        Open("ItemBuyUI", {item});
}

/// All props are grey while one is in use, else only the swap where there is nothing to swap.
void GameUI::TellWhyNot() {
    const GameManager* level = GameManager::Instance();
    const bool inUse = level && level->IsUsingItem;
    TipControl::I().ShowTip(LangText(inUse ? "GameUI.PropUsing" : "GameUI.TipNoneCarToRefresh"));
}

void GameUI::UpdatePropButtons() {
    const GameManager* level = GameManager::Instance();
    // Without a level the buttons keep their last state; Refresh and the two messages bring them
    // up to date later.
    if (!level) return;
    for (const Prop& each : props) {
        // Exactly one of the twins is visible. A prop in use greys all three, and the swap also
        // needs the level's consent.
        const bool usable =
            !level->IsUsingItem && (each.kind != ConsumableItemType::RefreshCar || level->CheckUseRefreshCarProp());
        Show(each.use, usable);
        Show(each.grey, !usable);
    }
}

void GameUI::RefreshConsumableItemShow(int itemId) {
    for (const Prop& each : props) {
        const int item = static_cast<int>(each.kind);
        if (itemId != 0 && itemId != item) continue;
        const int64_t count = ItemControl::I().GetItemCount(item);
        // With none in stock the plus sign takes the badge's place. The number is written either
        // way, so it is right when the badge returns.
        Show(each.add, count < 1);
        Show(each.badge, count >= 1);
        each.count->SetText(ToText(count));
    }
}

}  // namespace Proj_Pelk::UI::MainMenu
