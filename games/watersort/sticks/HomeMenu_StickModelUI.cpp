#include "games/watersort/sticks/HomeMenu_StickModelUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/screens/toolkit/UI_Name.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "games/watersort/sticks/StickModelLevelUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
NHomeMenuUICtrl& Ctrl() { return NHomeMenuUICtrl::Instance(); }
}  // namespace

void HomeMenu_StickModelUI::InitializeComponent() {
    UtilityHelper::ChangeFont(gameObject.Get());
    Ctrl().isPassLevelBack = GetArg<bool>(0);
    Ctrl().directOpenPage = GetArg<NPageType>(1);
    Ctrl().OnInit();
    BindButtons();
}

std::vector<HomeMenu_StickModelUI::Page> HomeMenu_StickModelUI::Pages() const {
    return {{NPageType::Archieve, objAchievei, btnArchieve},
            {NPageType::SkinPage, objSkin, btnSkin},
            {NPageType::HomePage, objHome, btnHome},
            {NPageType::RankPage, objRank, btnRank},
            {NPageType::DrombPuzzlePage, objDrombPuzzle, btnDrombPuzzle}};
}

void HomeMenu_StickModelUI::BindButtons() {
    for (const Page& page : Pages()) AddClick(page.tab, [this, page] { ClickTab(page); });
    AddClick(btnStart, [this] {
        if (std::exchange(isLeaving, true)) return;
        AudioCtrl::PlayAudio(SoundId::Click);
        Ctrl().StartGame();
        CloseSelf();
    });
    AddClick(btnGoto, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        StickModelLevelUICtrl::Instance().GotoCurLevel();
        RefreshBtnGotoShow(false, true);
    });
    AddClick(btnSetting, [] {
        AudioCtrl::PlayAudio(SoundId::Click);
        OpenWindow("SettingUI", Args::Of(UI_Name::HomeMenuUI));
    });
}

void HomeMenu_StickModelUI::Refresh() {
    PageScrollContent->InitContent();
    objBtnLayout->ResetLayOut();
    imgSelectFlg->SetWidth(btnHome.Object()->Size().x);
    imgSelectFlg->SetAnchoredPosition(btnHome.Object()->AnchoredPosition());
    SetText(texCoinNum, ToText(Purse::I().CurCoinNum()));
}

void HomeMenu_StickModelUI::OpenLater() {
    BaseUI::OpenLater();
    int start = static_cast<int>(NPageType::HomePage);
    for (const Page& page : Pages())
        if (page.type == Ctrl().directOpenPage) OpenPage(page), start = static_cast<int>(page.type);
    PageScrollContent->InitData(start, static_cast<int>(NPageType::Archieve),
                                static_cast<int>(NPageType::DrombPuzzlePage),
                                scope.Guard([this](int number) { RefreshPageShow(number); }), scope.Guard([this] {
                                    for (const Page& page : Pages()) OpenPage(page);
                                    AttachPageRoots();
                                }));
    StickModelLevelUICtrl::Instance().InstanceLevelItems(objMiddle.Get());
    if (Ctrl().HasPopUI()) Ctrl().ShowPopUI();
}

void HomeMenu_StickModelUI::CloseBefore() {
    BaseUI::CloseBefore();
    selectFlagTween.Stop();
    Ctrl().CloseUIBefore();
}

void HomeMenu_StickModelUI::RefreshBtnGotoShow(bool show, bool interactable) {
    Show(btnGoto, show);
    if (show && btnGoto) btnGoto->interactable = interactable;
}

// --- pages ---

void HomeMenu_StickModelUI::OpenPage(const Page& page) {
    Ctrl().OpenPage(page.type, page.root.Get(), PageScrollContent.Get());
}

void HomeMenu_StickModelUI::ClickTab(const Page& page) {
    if (page.type == curShowPageType || std::exchange(Ctrl().tempClick, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    OpenPage(page);
    PageScrollContent->ShowPageTw(static_cast<int>(page.type), true, true);
}

void HomeMenu_StickModelUI::AttachPageRoots() {
    for (const Page& page : Pages()) PageScrollContent->PlacePage(static_cast<int>(page.type), page.root.Get());
}

void HomeMenu_StickModelUI::RefreshPageShow(int number) {
    curShowPageType = static_cast<NPageType>(number);
    AttachPageRoots();
    Ctrl().tempClick = false;
    for (const Page& page : Pages()) {
        if (page.type != curShowPageType) continue;
        selectFlagTween.Stop();
        selectFlagTween = MoveAnchoredTo(imgSelectFlg.Get(), page.tab.Object()->AnchoredPosition(), 0.2f);
    }
}

}  // namespace DrombPuzzle::UI::MainMenu
