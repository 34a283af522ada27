#include "games/colourparking/screens/menu/SkinMallUI.h"

#include "framework/tools/CLog.h"
#include "games/colourparking/controls/InsertControl.h"
#include "games/colourparking/controls/ReportMediator.h"
#include "games/colourparking/controls/SkinControl.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ItemManager.h"
#include "games/colourparking/street/GameManager.h"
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
    if (GameManager* level = GameManager::Instance()) level->PauseGame();
    InsertControl::I().ShowBanner();
    coins->SetAmount(ItemControl::I().GoldCount());
    chosenSkin = SkinControl::I().GetUsingSkinIdBySkinType(SkinTP::Car);
    FillSection(TitleBottomUp, UpperContent, {SkinUnlockTP::Level});
    FillSection(TitleBottom_MiddleUP, MiddleUPContent, {SkinUnlockTP::Owned, SkinUnlockTP::Coins});
    FillSection(TitleBottomMiddle, MiddleContent, {SkinUnlockTP::LuckyBag});
    OnTap(btn_cancel, [this] { Close(); });
    Listen(Msg::OnSelectUnlockSkinID, [this](const Args& args) { Choose(args.First<int>()); });
    Listen(Msg::ItemGet_Coin, [this](const Args&) {
        coins->SetAmount(ItemControl::I().GoldCount());
        for (const auto& item : items)
            if (item->Row()->skin_id != chosenSkin) item->OnRenderer(*item->Row());
    });
}

void SkinMallUI::OpenLater() {
    Screen::OpenLater();
    if (const GameManager* level = GameManager::Instance(); level && level->TotalCars() > 0)
        ReportMediator::Instance().ReportGamePuase(LevelControl::I().GetlevelID());
}

/// The counter has dropped already; some of the coins are seen on their way.
void SkinMallUI::PayFor(const SkinMallItem& item) {
    constexpr int Coins = 14;
    AudioMediator::Play(Sound::Unlocked);
    GoldFlyEffect->EmitSpending(coins->IconPosition(), item.gameObject->Position(), Coins, 1, false, false, {});
}

void SkinMallUI::FillSection(const Outlet<SceneObject>& title, const Outlet<SceneObject>& content,
                             std::initializer_list<SkinUnlockTP> ways) {
    bool any = false;
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMall) {
        if (!row.Is(SkinTP::Car) ||
            std::none_of(ways.begin(), ways.end(), [&row = row](SkinUnlockTP way) { return row.Is(way); }))
            continue;
        any = true;
        SkinControl::I().GetSkinItemMall(
            0, [this, me = Ref(this), &row = row, parent = Ref(content.Get())](int, SceneObject* object) {
                if (!me || !parent) return SkinControl::I().RecycleSkinItemMall(object);  // the window has closed
                object->SetParent(parent.Get(), Keep::Local);
                object->SetActive(true);
                items.emplace_back(BindItem<SkinMallItem>(object));
                items.back()->bought = [this](const SkinMallItem& item) { PayFor(item); };
                items.back()->OnRenderer(row);
                items.back()->SetChosen(row.skin_id == chosenSkin);
            });
    }
    Show(title, any);
    Show(content, any);
}

void SkinMallUI::Choose(int skinId) {
    chosenSkin = skinId;
    for (const auto& item : items) item->SetChosen(item->Row()->skin_id == skinId);
}

void SkinMallUI::Close() {
    const ISkin* skin = SkinControl::I().GetSkinConfig(chosenSkin);
    if (skin && chosenSkin != SkinControl::I().GetUsingSkinIdBySkinType(SkinTP::Car)) {
        CLog::LogByColor(1, 0, 0, 1, Format("使用皮肤类型:{0}皮肤id:{1}", skin->skin_tp, chosenSkin));
        ItemControl::I().UseItem(skin->itemID, chosenSkin);
    }
    MsgDispatcher::SendMessage(Msg::UpdateSkinMallRP);
    CloseSelf();
}

/// What is shown goes back to the pool.
void SkinMallUI::CloseBefore() {
    Screen::CloseBefore();
    for (const auto& item : std::exchange(items, {}))
        if (item) SkinControl::I().RecycleSkinItemMall(item->gameObject.Get());
    InsertControl::I().HideBanner();
}

void SkinMallUI::Dispose() {
    if (GameManager* level = GameManager::Instance()) {
        if (level->TotalCars() > 0 && LevelControl::I().mlevelDatamanager)  // none any more when the app ends
            ReportMediator::Instance().ReportGameContinue(LevelControl::I().GetlevelID());
        level->ContinueGame(false);
    }
    Screen::Dispose();
}

}  // namespace Proj_Pelk::UI::MainMenu
