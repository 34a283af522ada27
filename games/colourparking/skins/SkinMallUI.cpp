#include "games/colourparking/skins/SkinMallUI.h"

#include "framework/tools/CLog.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/InsertControl.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "shell/widgets/Nudge.h"

namespace Proj_Pelk::UI::MainMenu {

// --- one skin ---

void SkinMallItem::Awake() {
    AddClick(btn_useSkin, [this] {
        if (!row || !Owned()) return;
        AudioMediator::PlayClickAudio();
        MsgDispatcher::SendMessage(Msg::OnSelectUnlockSkinID, {row->skin_id});
        ReportMediator::Instance().ReportItemUse(row->itemID, row->skin_id);
    });
    AddClick(btn_buySkin, [this] { Buy(); });
}

bool SkinMallItem::Owned() const {
    return row->Is(SkinUnlockTP::Owned) || SkinControl::I().GetGameSkinDataWithID(row->skin_id).get_status == 1;
}

void SkinMallItem::OnRenderer(const ISkin& shown) {
    row = &shown;
    UIExtension::SetSprite(skin_Icon.Get(), row->skin_icon, row->skin_iconAtlas);
    State->SetState(Owned() ? "unlocked" : "locked");
    UIExtension::SetSprite(bg.Get(), Owned() ? "Skin_frame01" : "Skin_frame02", "SkinUI");
    UIExtension::SetGrayByUIMark(skin_Icon.Get(), !Owned());
    const bool forCoins = row->Is(SkinUnlockTP::Coins);
    goldLocked->SetActive(!Owned() && forCoins);
    levelLocked->SetActive(!Owned() && !forCoins);
    Show(btn_buySkin, forCoins);
    txt_goldCount->SetText(ToText(row->skin_unlock_condition));
    UIExtension::SetGray(btn_buySkin.Get(), !ItemControl::I().CheckItemCount(CommonGameModule::ItemConst::ItemId_Gold,
                                                                             row->skin_unlock_condition));
    txt_levelLocked->SetText(row->Is(SkinUnlockTP::Level)
                                 ? Format("{0}/{1}", LevelControl::I().GetlevelID(), row->skin_unlock_condition)
                                 : "???");
}

void SkinMallItem::SetChosen(bool chosen) {
    const bool isNew = chosen && State->GetState() == "unlocked";
    State->SetState(chosen ? "using" : Owned() ? "unlocked" : "locked");
    if (isNew) PunchScale(skin_Icon.Object(), {0.12f, 0.12f, 0}, 0.35f, 4).SetUnscaled();
}

void SkinMallItem::Buy() {
    constexpr int Gold = CommonGameModule::ItemConst::ItemId_Gold;
    if (!row || Owned()) return;
    if (!ItemControl::I().CheckItemCount(Gold, row->skin_unlock_condition)) {
        AudioMediator::Play(Sound::Refused);
        return Nudge::Shake(btn_buySkin.Object());
    }
    AudioMediator::PlayClickAudio();
    ItemControl::I().AddItem(row->itemID, row->skin_id);
    ItemControl::I().UseItem(Gold, row->skin_unlock_condition);
    if (bought) bought(*this);
    ReportMediator::Instance().ReportItemUse(row->itemID, row->skin_id);
    MsgDispatcher::SendMessage(Msg::OnSelectUnlockSkinID, {row->skin_id});
}

// --- the mall ---

void SkinMallUI::Awake() {
    InsertControl::I().ShowBanner();
    coins->SetAmount(ItemControl::I().GoldCount());
    Show(pages[1].view, false);
    BuildPage(SkinTP::Car);
    OnTap(btn_cancel, [this] { Close(); });
    Listen(Msg::OnSelectUnlockSkinID, [this](const Args& args) { Choose(args.First<int>()); });
    Listen(Msg::ItemGet_Coin, [this](const Args&) {
        coins->SetAmount(ItemControl::I().GoldCount());
        for (const auto& item : items)
            if (item->Row()->skin_id != ChosenSkin()) item->OnRenderer(*item->Row());
    });
    HoldTaps();
}

void SkinMallUI::OpenLater() {
    Screen::OpenLater();
    LevelControl::I().ReportCovered(true);
}

/// The second tap on the button that has opened the window isn't meant for a skin.
void SkinMallUI::HoldTaps() {
    holdsTaps = true;
    MsgDispatcher::SendMessage(Msg::ShowMaskView);
    gameObject->GetOrAdd<AlphaGroup>()->SetTouchable(false);
    Tween::Call([this] { LetTapsThrough(); }, 0.2f).SetUnscaled().Under(this);
}

void SkinMallUI::LetTapsThrough() {
    if (!std::exchange(holdsTaps, false)) return;
    if (gameObject) gameObject->GetOrAdd<AlphaGroup>()->SetTouchable(true);
    MsgDispatcher::SendMessage(Msg::HideMaskView);
}

/// The counter has dropped already; some of the coins are seen on their way.
void SkinMallUI::PayFor(const SkinMallItem& item) {
    constexpr int Coins = 14;
    AudioMediator::Play(Sound::Unlocked);
    GoldFlyEffect->EmitSpending(coins->IconPosition(), item.gameObject->Position(), Coins, 1, false, false, {});
}

// --- pages ---

void SkinMallUI::BuildPage(SkinTP kind) {
    skinTP = kind;
    const auto& sections = pages[shownPage].sections;
    FillSection(sections[0], {SkinUnlockTP::Level});
    FillSection(sections[1], {SkinUnlockTP::Owned, SkinUnlockTP::Coins});
    FillSection(sections[2], {SkinUnlockTP::LuckyBag});
    FillSection(sections[3], {});
}

void SkinMallUI::FillSection(const Section& section, std::initializer_list<SkinUnlockTP> ways) {
    bool any = false;
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMall) {
        if (!row.Is(skinTP) ||
            std::none_of(ways.begin(), ways.end(), [&row = row](SkinUnlockTP way) { return row.Is(way); }))
            continue;
        any = true;
        SkinControl::I().GetSkinItemMall(
            0, [this, me = Ref(this), &row = row, parent = Ref(section.content.Get())](int, SceneObject* object) {
                if (!me || !parent || !row.Is(skinTP))  // the window has closed, or shows another kind
                    return SkinControl::I().RecycleSkinItemMall(object);
                object->SetParent(parent.Get(), Keep::Local);
                object->SetActive(true);
                items.emplace_back(BindItem<SkinMallItem>(object));
                items.back()->bought = [this](const SkinMallItem& item) { PayFor(item); };
                items.back()->OnRenderer(row);
                items.back()->SetChosen(row.skin_id == ChosenSkin());
            });
    }
    Show(section.title, any && skinTP == SkinTP::Car);  // only the ways to get cars have names
    Show(section.content, any);
}

void SkinMallUI::ShowPage(SkinTP kind) {
    if (kind == skinTP || slide.Alive()) return;
    constexpr int place[] = {0, 1, 4, 2, 3};  // of each kind, from the left
    const auto placeOf = [&](SkinTP of) { return place[static_cast<size_t>(of)]; };
    const bool back = placeOf(skinTP) >= placeOf(kind);
    AudioMediator::PlayClickAudio();
    RecycleOldItems();
    oldItems = std::exchange(items, {});
    Page& old = pages[shownPage];
    shownPage = 1 - shownPage;
    BuildPage(kind);
    SlideIn(pages[shownPage], old, back);
}

void SkinMallUI::SlideIn(Page& page, Page& old, bool back) {
    constexpr float Seconds = 0.2f;
    const float screenWidth = back ? -1080 : 1080;
    Show(page.view, true);
    page.view->SetVerticalPart(1);
    page.view.Object()->SetAnchoredPosition({screenWidth, old.view.Object()->AnchoredPosition().y});
    MoveAnchoredAxisTo(old.view.Object(), Axis::X, -screenWidth, Seconds).SetUnscaled();
    slide = MoveAnchoredAxisTo(page.view.Object(), Axis::X, 0, Seconds).SetUnscaled().OnComplete([this, &old] {
        Show(old.view, false);
        RecycleOldItems();
    });
}

void SkinMallUI::RecycleOldItems() {
    for (const auto& item : std::exchange(oldItems, {}))
        if (item) SkinControl::I().RecycleSkinItemMall(item->gameObject.Get());
}

// --- the choice ---

int SkinMallUI::ChosenSkin() const {
    const auto kept = keepSkinId.find(skinTP);
    return kept != keepSkinId.end() ? kept->second : SkinControl::I().GetUsingSkinIdBySkinType(skinTP);
}

void SkinMallUI::Choose(int skinId) {
    CLog::LogByColor(1, 0, 0, 1, "skin_id:" + ToText(skinId));
    const auto isIt = [&](const auto& item) { return item->Row()->skin_id == skinId; };
    if (std::none_of(items.begin(), items.end(), isIt)) return;  // a tap on the page that slides away
    if (skinId == SkinControl::I().GetUsingSkinIdBySkinType(skinTP))
        keepSkinId.erase(skinTP);
    else
        keepSkinId[skinTP] = skinId;
    for (const auto& item : items) item->SetChosen(isIt(item));
}

void SkinMallUI::Close() {
    for (const auto& [kind, skinId] : std::exchange(keepSkinId, {})) {
        const ISkin* skin = SkinControl::I().GetSkinConfig(skinId);
        if (!skin) continue;
        CLog::LogByColor(1, 0, 0, 1, Format("使用皮肤类型:{0}皮肤id:{1}", skin->skin_tp, skinId));
        ItemControl::I().UseItem(skin->itemID, skinId);
    }
    MsgDispatcher::SendMessage(Msg::UpdateSkinMallRP);
    CloseSelf();
}

/// What is shown goes back to the pool.
void SkinMallUI::CloseBefore() {
    Screen::CloseBefore();
    slide.Stop();
    RecycleOldItems();
    oldItems = std::exchange(items, {});
    RecycleOldItems();
    InsertControl::I().HideBanner();
}

void SkinMallUI::Dispose() {
    LetTapsThrough();
    LevelControl::I().ReportCovered(false);
    Screen::Dispose();
}

}  // namespace Proj_Pelk::UI::MainMenu
