#include "games/watersort/sticks/screens/HomeMenu_StickModelUI.h"

#include "framework/ui/OptionalParts.h"
#include "framework/ui/TransitionAnima.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/skins/BgSkinChange.h"
#include "games/watersort/sticks/screens/StickLevelItem.h"
#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
NHomeMenuUICtrl& Ctrl() { return NHomeMenuUICtrl::Instance(); }
StickModelLevelUICtrl& Way() { return StickModelLevelUICtrl::Instance(); }
}  // namespace

// --- opening ---

void HomeMenu_StickModelUI::InitializeComponent() {
    HomeWithPages::InitializeComponent();
    Ctrl().isPassLevelBack = GetArg<bool>(0);
    Ctrl().directOpenPage = GetArg<NPageType>(1);
    LayOutTabs();
    Ctrl().OnInit();
}

void HomeMenu_StickModelUI::RefreshBgSkin() {
    HomeWithPages::RefreshBgSkin();
    objBgEff->SetActive(NewSkinUIControl::I().bgSkinControl.curResId() == NewSkinConst::stickBackground);
}

void HomeMenu_StickModelUI::Refresh() {
    SceneObject* way = objMiddle.Object();
    way->SetOffsets({0, objDown->Size().y}, way->OffsetMax());
    HomeWithPages::Refresh();
}

void HomeMenu_StickModelUI::OpenLater() {
    HomeWithPages::OpenLater();
    OpenPage(Ctrl().directOpenPage);
    PageScrollContent->InitData(static_cast<int>(Ctrl().directOpenPage), static_cast<int>(NPageType::Archieve),
                                static_cast<int>(NPageType::DrombPuzzlePage),
                                scope.Guard([this](int number) { RefreshPageShow(number); }),
                                scope.Guard([this] { OpenSidePages(); }));
    Way().InstanceLevelItems(objMiddle.Object(), scope.Guard([this] { OnLevelItemsLoaded(); }));
}

void HomeMenu_StickModelUI::OnLevelItemsLoaded() {
    BindButtonsAndEvents();
    if (!std::exchange(Ctrl().isFirstOpen, false)) return OnShowTime();
    Ctrl().uiShowTime.AddTimeCount(Bind<&HomeMenu_StickModelUI::OnShowTime>(this));
}

void HomeMenu_StickModelUI::OnShowTime() {
    Ctrl().uiShowTime.RemoveTimeCount();
    TransitionAnima::I().Show();  // the game has been coming up behind the curtain
    CheckShowPopUI(false);
}

void HomeMenu_StickModelUI::BindButtonsAndEvents() {
    for (const Page& page : Pages()) AddClick(page.tab, &HomeMenu_StickModelUI::ClickTab, page.type);
    AddClick(coins.btnAddCoin, &HomeMenu_StickModelUI::AddCoins);
    AddClick(btnStart, &HomeMenu_StickModelUI::StartLevel);
    AddClick(btnGoto, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        Way().GotoCurLevel();
        RefreshBtnGotoShow(false, true);
    });
    AddClick(btnSetting, [this] { OpenSetting(Ctrl()); });
    FollowChanges();
}

void HomeMenu_StickModelUI::StartLevel() {
    if (std::exchange(isLeaving, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    Ctrl().StartGame();
}

void HomeMenu_StickModelUI::CloseBefore() {
    HomeWithPages::CloseBefore();
    Way().CloseBefore(objMiddle.Object());
    Ctrl().CloseUIBefore();
}

// --- popups ---

void HomeMenu_StickModelUI::CheckShowPopUI(bool force) {
    if (imgfullMask->ActiveSelf() || Ctrl().popups.IsEmpty()) return;
    if (force || curShowPageType == NPageType::HomePage) Ctrl().ShowPopUI();
}

// --- the levels ---

void HomeMenu_StickModelUI::RefreshBtnGotoShow(bool show, bool interactable) {
    Show(btnGoto, show);
    if (show && btnGoto) btnGoto->interactable = interactable;
}

bool HomeMenu_StickModelUI::PlayOncePassLvEff() {
    const StickLevelItem* passed = Way().GetHomeLevelItemCtrlByIndex(PlayerProgress::I().CurMaxLevelIndex());
    return passed && onceFlag.Fly(passed->objOnceComFlg.Get(), {}, [] { Way().AfterOnceFlgMoveCom(); });
}

// --- pages ---

std::vector<HomeMenu_StickModelUI::Page> HomeMenu_StickModelUI::Pages() const {
    return {{NPageType::Archieve, objAchievei, btnArchieve, imgNoSelectArchieve},
            {NPageType::SkinPage, objSkin, btnSkin, imgNoSelectSkin},
            {NPageType::HomePage, objHome, btnHome, imgNoSelectHome},
            {NPageType::RankPage, objRank, btnRank, imgNoSelectRank},
            {NPageType::DrombPuzzlePage, objDrombPuzzle, btnDrombPuzzle, imgNoSelectDrombPuzzle}};
}

void HomeMenu_StickModelUI::OpenPage(NPageType type) {
    for (const Page& page : Pages())
        if (page.type == type) Ctrl().OpenPage(type, page.root.Get(), PageScrollContent.Get());
}

/// The neighbours have content before they slide into view.
void HomeMenu_StickModelUI::OpenSidePages() {
    for (const Page& page : Pages()) OpenPage(page.type);
    AttachPageRoots();
}

void HomeMenu_StickModelUI::AttachPageRoots() {
    for (const Page& page : Pages()) PageScrollContent->PlacePage(static_cast<int>(page.type), page.root.Get());
}

void HomeMenu_StickModelUI::TurnTo(NPageType type) {
    OpenPage(type);
    PageScrollContent->ShowPageTw(static_cast<int>(type), true, true);
}

void HomeMenu_StickModelUI::ClickTab(NPageType type) {
    if (type == curShowPageType || std::exchange(Ctrl().tempClick, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    NewSkinUIControl::I().HideTaskFlag();
    if (type == NPageType::HomePage) CheckShowPopUI(true);
    TurnTo(type);
}

void HomeMenu_StickModelUI::GotoDrombPuzzle() {
    if (curShowPageType != NPageType::DrombPuzzlePage) TurnTo(NPageType::DrombPuzzlePage);
}

void HomeMenu_StickModelUI::AddCoins() {
    if (std::exchange(Ctrl().tempClick, true)) return;
    coins.GoShopping([this] { TurnTo(NPageType::SkinPage); });
}

void HomeMenu_StickModelUI::RefreshPageShow(int number) {
    curShowPageType = static_cast<NPageType>(number);
    AttachPageRoots();
    for (const Page& page : Pages()) ShowTab(page.tab.Object(), page.icon.Get(), page.type == curShowPageType);
    btnHome.Object()->SetTag(curShowPageType == NPageType::HomePage ? "" : "BackKey");  // the way back
    coins.RefreshButton(curShowPageType == NPageType::SkinPage);
    Ctrl().tempClick = false;
}

}  // namespace DrombPuzzle::UI::MainMenu
