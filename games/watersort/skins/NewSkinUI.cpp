#include "games/watersort/skins/NewSkinUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/skins/NewSkinItem.h"
#include "games/watersort/toolkit/SmallBehaviours.h"

namespace DrombPuzzle::UI::MainMenu {

using GameFramework::MsgDispatcher;
using enum SkinUIPageType;

// --- opening ---

void NewSkinUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    SceneObject* place = GetArg<SceneObject*>(0);
    for (SceneObject* own : {btnBack.Object(), objCoin.Get()}) own->SetActive(!place);
    imgBg.Object()->SetActive(false);
    if (place) {
        gameObject->SetParent(place, Keep::Local);
        gameObject->Stretch();
    }
    for (const auto kind : NewSkinConst::kinds)
        Shop().Of(kind).AddRefreshSkinAction(Bind<&NewSkinUI::RefreshItems>(this));
    Shop().bgSkinControl.AddRefreshSkinAction(Bind<&NewSkinUI::RefreshBgSkin>(this));
    RefreshBgSkin();
}

void NewSkinUI::Refresh() {
    pages.open = Pages();
    objFlyCoins->SetActive(false);
    const Vec3 purse = objCoin->ActiveSelf() ? objCoin->Position() : Home::I().coinIconPos;
    flyCoinAnima.Set(objFlyCoins.Get(), purse, {}, [this] { RefreshCoinShow(); });
    texAddCoinNum->SetText(ExtesionMethod::GetAddSignStr(Shop().adCanAddCoinNum));
    RefreshCoinShow();
    RrfreshFoodRedPointShow();
}

void NewSkinUI::OpenLater() {
    BaseUI::OpenLater();
    const std::pair<Button*, SkinUIPageType> tabs[] = {{btnCupSkinLable.Get(), CupSkinPage},
                                                       {btnComEffectSkinLable.Get(), ComEffSkinPage},
                                                       {btnBgSkinLable.Get(), BgSkinPage},
                                                       {btnFoodLable.Get(), FoodPage},
                                                       {btnFrameLable.Get(), HeadSkinPage}};
    for (const auto& [tab, type] : tabs) {
        tab->Owner()->SetActive(pages.IsOpen(type));
        AddClick(tab, [this, type = type] {
            Shop().HideTaskFlag();
            if (type == Shop().curShowPageType) return;
            AudioCtrl::PlayAudio(SoundId::Click);
            pages.Show(type);
        });
    }
    constexpr size_t tabsInFullSize = 4;
    objLabelBtns->ResetLayOut();
    objLabelBtns.Object()->SetLocalScale(
        std::min(1.f, static_cast<float>(tabsInFullSize) / static_cast<float>(pages.open.size())));
    AddClick(btnRandomUnlock, &NewSkinUI::BuySurprise);
    for (SceneObject* offer : {objAddAD.Get(), btnRandomUnlock.Object()}) offer->GetOrAdd<RestsUnderWindows>();
    AddClick(btnBack, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        MsgDispatcher::SendMessage(Msg::RefreshCoinShow);  // a window that waits below offers something for them
        CloseSelf();
    });
    const auto coins = [] {
        LevelControl::I().AddCoin(Shop().adCanAddCoinNum);
        Shop().StartVideoCooldown();
    };
    BindVideoReward(
        btnAddIconAD.Get(), this, coins, [this] { flyCoinAnima.StartFlyCoin(); },
        [](bool begins) {
            if (begins) Shop().HideTaskFlag();
        });
    StartPages();
    MsgDispatcher::AddEventListener(Msg::GotoAddCoin, Bind<&NewSkinUI::OnGotoAddCoin>(this));
}

void NewSkinUI::CloseBefore() {
    BaseUI::CloseBefore();
    MsgDispatcher::RemoveEventListener(Msg::GotoAddCoin, Bind<&NewSkinUI::OnGotoAddCoin>(this));
    flyCoinAnima.KillAnimaSqe();
    for (auto& [kind, filling] : rows) filling.Stop();
    for (const auto kind : NewSkinConst::kinds)
        Shop().Of(kind).RemoveRefreshSkinAction(Bind<&NewSkinUI::RefreshItems>(this));
    Shop().bgSkinControl.RemoveRefreshSkinAction(Bind<&NewSkinUI::RefreshBgSkin>(this));
    foods.RecycleFoodItems();
    if (isInstance) PutFrame(nullptr);  // else the home screen was left before this page had come
    for (const Ref<NewSkinItem>& item : std::exchange(items, {}))
        if (item) item->Recycle();
}

// --- pages ---

void NewSkinUI::StartPages() {
    pages.onShown = [this](SkinUIPageType type) {
        Shop().curShowPageType = type;
        RefreshOperaBtns(type);
    };
    pages.onFill = [this](SkinUIPageType type) { LoadPage(type); };
    const auto* carousel = GetArg<NorSliderHorMono*>(1);
    pages.Start(scope, *skinContent.Get(), std::exchange(Shop().pageToOpen, CupSkinPage),
                carousel ? carousel->Owner() : nullptr, [] { Shop().HideTaskFlag(); });
}

std::vector<NewSkinUI::Page> NewSkinUI::Pages() const {
    std::vector<Page> all{{CupSkinPage, btnCupSkinLable.Object(), CupSkinScrollView.Get()},
                          {ComEffSkinPage, btnComEffectSkinLable.Object(), ComEffectSkinScrollView.Get()},
                          {BgSkinPage, btnBgSkinLable.Object(), BgSkinScrollView.Get()},
                          {FoodPage, btnFoodLable.Object(), FoodScrollView.Get()},
                          {HeadSkinPage, btnFrameLable.Object(), HeadSkinScrollView.Get()}};
    std::erase_if(all, [](const Page& page) { return !Shop().HasPage(page.name); });
    return all;
}

void NewSkinUI::LoadPage(SkinUIPageType type) {
    if (!loadedPages.insert(type).second) return;
    switch (type) {
        case CupSkinPage: return LoadSkins(NewSkinConst::cupSkin, CupCotent.Get());
        case ComEffSkinPage: return LoadSkins(NewSkinConst::comEffectSkin, ComEffectContent.Get());
        case BgSkinPage: return LoadSkins(NewSkinConst::bgSkin, BgContent.Get());
        case HeadSkinPage:
            return LoadSkins(NewSkinConst::headSkin, HeadContent.Get(), [this] {
                PlaceFrames();
                LoadSkins(NewSkinConst::headFramSkin, HeadFrameContent.Get(), [this] { PlaceFrames(); });
            });
        case FoodPage: return foods.StartLoadFoodItems(FoodContent.Get(), [this] { RrfreshFoodRedPointShow(); });
    }
}

void NewSkinUI::LoadSkins(NewSkinConst::SkinType kind, GridLayout_M* grid, std::function<void()> done) {
    constexpr int aFrame = 3;
    const NewSkinControl::Skins skins = Shop().Of(kind).ShownSkins();
    rows[kind].Fill(
        GameServices::I().normalPool, "ui/MainMenu/items/NewSkinItem", static_cast<int>(skins.size()),
        [this, grid = Ref(grid), skins](SceneObject* object, int number) {
            if (!grid) return GameServices::I().normalPool.UnSpawn(object);
            ExtesionMethod::NodeInitSetV(object, grid->Owner());
            NewSkinItem* item = BindItem<NewSkinItem>(object);
            item->SetData(*skins[static_cast<size_t>(number)]);
            items.push_back(item);
            grid->RefreshOneChildLayout(object);
        },
        std::move(done), aFrame);
}

void NewSkinUI::PlaceFrames() {
    constexpr float gap = 40;
    SceneObject *heads = HeadContent.Object(), *frames = HeadFrameContent.Object();
    const float top = heads->AnchoredPosition().y - heads->Size().y * heads->LocalScale().y - gap;
    frames->SetAnchoredPosition({frames->AnchoredPosition().x, top});
    objHeadScrollContent->SetHeight(frames->Size().y * frames->LocalScale().y - top);
}

void NewSkinUI::RefreshItems() {
    if (isChoosing) return;  // it would be no surprise
    for (const Ref<NewSkinItem>& item : items)
        if (item) item->RefreshStateShow();
}

// --- buying ---

void NewSkinUI::RefreshOperaBtns(SkinUIPageType page) {
    const NewSkinControl* surprise = Shop().NextSurprise(page);
    const bool hasAll = !surprise;
    const auto kinds = Shop().KindsOf(page);
    texTip->SetText(kinds.empty() ? LangConfigHelper::SkinUI_FoodItemTip()
                    : hasAll      ? Shop().Of(kinds.front()).unlockAllTipStr()
                                  : "");
    texNeedCoinNum->SetText(ExtesionMethod::IntToString(surprise ? surprise->unlockCoinParam() : 0));
    texTip.Object()->SetActive(hasAll);
    for (SceneObject* offer : {objAddAD.Get(), btnRandomUnlock.Object()}) offer->SetActive(!hasAll);
    LeaveOutWithoutVideos(btnAddIconAD.Get(), objAddAD.Get(), btnRandomUnlock.Object());
    RefreshTimeCountShow();
    if (HomeScreen* home = HomeInUse::Shown(); home && home->isInstance) home->RefreshCoinButton();
}

void NewSkinUI::RefreshTimeCountShow() {
    const int left = Shop().CurTimeCount();
    texTimeDown->SetText(ExtesionMethod::GetMinSecStr(left));
    btnAddIconADGray.Object()->SetActive(left > 0);
    objAddIconADPare->SetActive(left < 1);
}

void NewSkinUI::RefreshCoinShow() {
    MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    texCoinNum->SetText(std::to_string(LevelControl::I().CurCoinNum()));
}

void NewSkinUI::RrfreshFoodRedPointShow() {
    FoodLableRedPoint->SetActive(Shop().AlreadyShowFoods().size() < Shop().UnlockFoods().size());
}

void NewSkinUI::BuySurprise() {
    Shop().HideTaskFlag();
    AudioCtrl::PlayAudio(SoundId::Click);
    if (std::exchange(isChoosing, true)) return void(isHurried = true);
    isHurried = false;
    isChoosing =
        Shop().RandomUnlockOneCoinSkin([this](const NewSkinConfig& skin) { scope.Start(ShowSurprise(&skin)); });
    if (!isChoosing) return;
    RefreshOperaBtns(Shop().curShowPageType);
    RefreshCoinShow();
}

/// It is the player's already. A frame hops over the cards, ever slower, until it stops at his; another tap ends that.
Routine NewSkinUI::ShowSurprise(const NewSkinConfig* skin) {
    constexpr float first = 0.07f, slow = 0.15f, last = 0.3f, slower = 1.22f;
    std::vector<Ref<NewSkinItem>> cards;
    for (const Ref<NewSkinItem>& item : items)
        if (item && item->Skin().skinType == skin->skinType && item->imgLockFlag->ActiveSelf()) cards.push_back(item);
    for (const Page& page : pages.open)
        if (auto* list = page.name == Shop().curShowPageType ? page.view->Get<ScrollView>() : nullptr)
            list->SetVerticalPart(1);
    size_t place = 0;
    for (float pause = first; pause < last && cards.size() > 1 && !isHurried; pause *= slower) {
        place =
            (place + static_cast<size_t>(RandomHelper::Random(1, static_cast<int>(cards.size()) - 1))) % cards.size();
        PutFrame(cards[place].Get());
        AudioCtrl::PlayAudio(pause > slow ? SoundId::SlowWheelTick : SoundId::WheelTick);
        co_await RealSeconds(pause);
        if (!Chosen) co_return;  // the home screen was left, and took its pages along
    }
    for (const Ref<NewSkinItem>& card : cards)
        if (card && card->Skin().id == skin->id) PutFrame(card.Get());
    co_await RealSeconds(last);
    if (!Chosen) co_return;
    PutFrame(nullptr);
    isChoosing = false;
    RefreshItems();
    NewSkinUIControl::ShowUnlocked(*skin);
}

void NewSkinUI::PutFrame(NewSkinItem* card) {
    constexpr float wider = -16;
    Chosen->SetParent(card ? card->gameObject.Get() : gameObject.Get(), Keep::Local);
    Chosen->Stretch(wider, wider, wider, wider);
    Chosen->SetActive(card);
}

void NewSkinUI::OnGotoAddCoin(const Args& args) {
    Shop().pageToOpen = CupSkinPage;  // it is open already
    if (const auto type = static_cast<SkinUIPageType>(args[0].As<int>()); pages.IsOpen(type)) pages.Show(type);
}

// --- background ---

void NewSkinUI::RefreshBgSkin() {
    if (!GetArg<bool>(2)) return;
    Shop().bgSkinControl.SetCurBgSprite({this, [this](Texture* texture) {
                                             if (!texture || !imgBg) return;
                                             imgBg->SetTexture(texture);
                                             imgBg.Object()->SetActive(true);
                                         }});
}

}  // namespace DrombPuzzle::UI::MainMenu
