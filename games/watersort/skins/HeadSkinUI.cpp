#include "games/watersort/skins/HeadSkinUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "shell/widgets/LetRest.h"

namespace DrombPuzzle::UI::MainMenu {

using Kind = NewSkinConst;

namespace {
HeadSkinUIControl& Ctrl() { return HeadSkinUIControl::I(); }
NewSkinControl& Skins(Kind::SkinType type) { return NewSkinUIControl::I().Of(type); }
constexpr Kind::SkinType kinds[] = {Kind::headSkin, Kind::headFramSkin};
}  // namespace

void HeadSkinUI::Awake() {
    EventPopUI::Awake();
    for (const auto kind : kinds) Skins(kind).AddRefreshSkinAction(Bind<&HeadSkinUI::RefreshItems>(this));
}

void HeadSkinUI::Refresh() {
    objFlyCoins->SetActive(false);
    coinFly.Set(objFlyCoins.Get(), imgCoin.Get(), {}, [this] { RefreshCoinShow(); });
    texAddCoinNum->SetText(ExtesionMethod::GetAddSignStr(NewSkinUIControl::I().adCanAddCoinNum));
    RefreshCoinShow();
    for (const auto kind : kinds) LoadPages(kind);
    ShowSkinType(Kind::headSkin);
}

void HeadSkinUI::RegisterClickEvents() {
    Leave(btnExit);
    const std::pair<Button*, Kind::SkinType> tabs[] = {{btnHeadSkinLable.Get(), Kind::headSkin},
                                                       {btnHeadFrameSkinLable.Get(), Kind::headFramSkin}};
    for (const auto& [tab, type] : tabs)
        AddClick(tab, [this, type = type] {
            NewSkinUIControl::I().HideTaskFlag();
            AudioCtrl::PlayAudio(SoundId::Click);
            ShowSkinType(type);
        });
    AddClick(btnRandomUnlock, [this] {
        NewSkinUIControl::I().HideTaskFlag();
        AudioCtrl::PlayAudio(SoundId::Click);
        if (!Ctrl().RandomUnlockOneSkinInHeadPage()) return;
        LetRest(btnRandomUnlock.Object());  // until the new one is shown over it
        ListOf(Ctrl().curUnlockSkinType).ShowPage(UsedPage(Ctrl().curUnlockSkinType), true);
        RefreshOperaBtns();
        RefreshCoinShow();
    });
    const auto coins = [] {
        LevelControl::I().AddCoin(NewSkinUIControl::I().adCanAddCoinNum);
        Ctrl().StartVideoCooldown();
    };
    BindVideoReward(
        btnAddIconAD.Get(), this, coins, [this] { coinFly.StartFlyCoin(); },
        [](bool begins) {
            if (begins) NewSkinUIControl::I().HideTaskFlag();
        });
}

void HeadSkinUI::CloseBefore() {
    EventPopUI::CloseBefore();
    coinFly.KillAnimaSqe();
    heads.Stop(), frames.Stop();
    for (const auto kind : kinds) Skins(kind).RemoveRefreshSkinAction(Bind<&HeadSkinUI::RefreshItems>(this));
    for (const Ref<NewSkinItem>& item : std::exchange(items, {}))
        if (item) item->Recycle();
}

// --- pages ---

NorSliderScrollRect& HeadSkinUI::ListOf(Kind::SkinType type) const {
    return type == Kind::headSkin ? *objHead.Get() : *objHeadFrame.Get();
}

/// The page on which the skin in use stands.
int HeadSkinUI::UsedPage(Kind::SkinType type) {
    const NewSkinControl::Skins skins = Skins(type).ShownSkins();
    const auto used = std::find_if(skins.begin(), skins.end(),
                                   [&](const NewSkinConfig* row) { return row->id == Skins(type).CurUseSkinId(); });
    return used == skins.end() ? 1 : static_cast<int>(used - skins.begin()) / HeadSkinUIControl::onePageItemNum + 1;
}

void HeadSkinUI::LoadPages(Kind::SkinType type) {
    constexpr int perPage = HeadSkinUIControl::onePageItemNum, aFrame = 4;
    const bool isHead = type == Kind::headSkin;
    NorSliderScrollRect& list = ListOf(type);
    MidLayoutMono& marks = isHead ? *objHeadSelectTab.Get() : *objHeadFrameSelectTab.Get();
    const NewSkinControl::Skins skins = Skins(type).ShownSkins();
    const int pages = (static_cast<int>(skins.size()) + perPage - 1) / perPage;

    for (int i = list.content->ChildCount(); i < pages; ++i) {  // a table may have more than the design
        SceneObject* page = list.content->Child(0)->Copy(list.content.Get());
        page->SetAnchoredPosition({(list.perPageW + list.pageGapW) * static_cast<float>(i), 0});
        marks.Owner()->Child(0)->Copy(marks.Owner());
    }
    const auto pageAt = [&list](int number) { return list.content->Children()[static_cast<size_t>(number)]; };
    for (int i = 0; i < static_cast<int>(marks.Owner()->Children().size()); ++i) {
        SceneObject* mark = marks.Owner()->Children()[static_cast<size_t>(i)];
        mark->SetActive(pages > 1 && i < pages);
        AddClick(mark, Clicks([&list, i] { list.ShowPage(i + 1, true); }));
    }
    marks.ResetLayOut();
    list.content->SetWidth((list.perPageW + list.pageGapW) * static_cast<float>(pages) - list.pageGapW);
    list.AddAfterSlideComCallBack([this, &marks](int page) { ShowMarks(marks, page); });
    list.InitData(UsedPage(type), pages);
    (isHead ? heads : frames)
        .Fill(
            GameServices::I().normalPool, "ui/MainMenu/items/NewSkinItem", static_cast<int>(skins.size()),
            [this, skins, pageAt](SceneObject* object, int number) {
                SceneObject* page = pageAt(number / perPage);
                ExtesionMethod::NodeInitSetV(object, page);
                NewSkinItem* item = BindItem<NewSkinItem>(object);
                item->SetData(*skins[static_cast<size_t>(number)]);
                items.push_back(item);
                page->Get<GridLayout_M>()->RefreshOneChildLayout(object);
            },
            {}, aFrame);
}

void HeadSkinUI::ShowMarks(const MidLayoutMono& marks, int page) {
    const auto& all = marks.Owner()->Children();
    for (size_t i = 0; i < all.size(); ++i) all[i]->Find("On")->SetActive(static_cast<int>(i) + 1 == page);
}

void HeadSkinUI::ShowSkinType(Kind::SkinType type) {
    Ctrl().curUnlockSkinType = type;
    const bool isHead = type == Kind::headSkin;
    for (SceneObject* part : {imgHeadSkinSelect.Get(), objHead.Object(), objHeadSelectTab.Object()})
        part->SetActive(isHead);
    for (SceneObject* part : {imgHeadFrameSkinSelect.Get(), objHeadFrame.Object(), objHeadFrameSelectTab.Object()})
        part->SetActive(!isHead);
    RefreshOperaBtns();
}

void HeadSkinUI::RefreshItems() {
    for (const Ref<NewSkinItem>& item : items)
        if (item) item->RefreshStateShow();
}

// --- buying ---

void HeadSkinUI::RefreshOperaBtns() {
    const NewSkinControl& skins = Skins(Ctrl().curUnlockSkinType);
    const bool hasAll = skins.isUnlockAllCoinSkin();
    texUnlockTip->SetText(hasAll ? skins.unlockAllTipStr() : "");
    texUnlockTip.Object()->SetActive(hasAll);
    texNeedCoinNum->SetText(ExtesionMethod::IntToString(skins.unlockCoinParam()));
    for (SceneObject* offer : {objAddAD.Get(), btnRandomUnlock.Object()}) offer->SetActive(!hasAll);
    LeaveOutWithoutVideos(btnAddIconAD.Get(), objAddAD.Get(), btnRandomUnlock.Object());
    RefreshTimeCountShow();
}

void HeadSkinUI::RefreshTimeCountShow() {
    const int left = Ctrl().CurTimeCount();
    texTimeDown->SetText(ExtesionMethod::GetMinSecStr(left));
    btnAddIconADGray.Object()->SetActive(left > 0);
    objAddIconADPare->SetActive(left < 1);
}

void HeadSkinUI::RefreshCoinShow() {
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    texCoinNum->SetText(std::to_string(LevelControl::I().CurCoinNum()));
}

}  // namespace DrombPuzzle::UI::MainMenu
