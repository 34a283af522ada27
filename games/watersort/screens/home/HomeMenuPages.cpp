// The pages beside the home screen, and the tabs that lead there.
#include "games/watersort/achievements/AchievementCtl.h"
#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "games/watersort/web/H5GaneEntryControl.h"

namespace DrombPuzzle::UI::MainMenu {

bool HomeMenuUI::IsTrophyPageOn() const {
    return Switches().isOpenTrophyChall && TrophyLevelCtrl::I().IsAlreadyUnlock() && HasWindow("TrophyChall_insertUI");
}

std::vector<HomeMenuUI::Page> HomeMenuUI::Pages() const {
    const bool trophies = IsTrophyPageOn(), ranks = HasWindow("AchievementUI") || HasWindow("RankList_insertUI");
    const int rankNumber = !ranks ? 0 : trophies ? 4 : 3;
    return {{PageType::SkinPage, HasWindow("NewSkinUI") ? 1 : 0, objSkin, btnSkin, imgNoSelectSkin},
            {PageType::HomePage, 2, objHome, btnHome, imgNoSelectHome},
            {PageType::TrophyPage, trophies ? 3 : 0, objTrophyChall, btnTroChall, imgNoSelectTrophy},
            {PageType::RankPage, rankNumber, objRank, btnRank, imgNoSelectRank}};
}

void HomeMenuUI::InitPageTabs() {
    int shown = 0;
    for (const Page& page : Pages()) {
        page.tab.Object()->SetActive(page.number > 0);
        shown += page.number > 0;
    }
    for (SceneObject* bar : {objBtnLayout.Object(), imgSelectFlg.Get()}) bar->SetActive(shown > 1);
    LayOutTabs();
}

void HomeMenuUI::StartCarousel() {
    int first = 2, last = 2, start = 2;
    for (const Page& page : Pages()) {
        if (page.number == 0) continue;
        first = std::min(first, page.number);
        last = std::max(last, page.number);
        if (page.type != Ctrl().directOpenPage || page.type == PageType::SkinPage) continue;
        OpenPage(page.type);
        start = page.number;
    }
    PageScrollContent->InitData(start, first, last, scope.Guard([this](int number) { RefreshPageShow(number); }),
                                scope.Guard([this] { OpenSidePages(); }));
}

void HomeMenuUI::OpenPage(PageType type) {
    switch (type) {
        case PageType::SkinPage: return Ctrl().OpenSkinUI(objSkin.Get(), PageScrollContent.Get());
        case PageType::TrophyPage: return Ctrl().OpenTrophyPage(objTrophyChall.Get());
        case PageType::RankPage: return Ctrl().OpenHomeMenuLeftUI(objRank.Get(), PageScrollContent.Get());
        case PageType::HomePage: return;
    }
}

/// The neighbours have content before they slide into view.
void HomeMenuUI::OpenSidePages() {
    for (const Page& page : Pages())
        if (page.number > 0) OpenPage(page.type);
    AttachPageRoots();
}

void HomeMenuUI::AttachPageRoots() {
    for (const Page& page : Pages()) PageScrollContent->PlacePage(page.number, page.root.Get());
}

void HomeMenuUI::RefreshPageShow(int number) {
    CLog::Log(Format("RefreshPageShow:{0}", number));
    for (const Page& page : Pages())
        if (page.number == number) curPageType = page.type;
    AttachPageRoots();
    for (const Page& page : Pages()) ShowTab(page.tab.Object(), page.icon.Get(), page.type == curPageType);
    btnHome.Object()->SetTag(curPageType == PageType::HomePage ? "" : "BackKey");  // the way back
    coins.RefreshButton(curPageType == PageType::SkinPage);
    if (IsTrophyPageOn()) {
        if (curPageType != PageType::TrophyPage) TrophyLevelCtrl::I().UpdateCurSelectData();
        Trophies().ShowMonth(TrophyLevelCtrl::I().curSelectData);
    }
    Ctrl().tempClick = false;
}

void HomeMenuUI::ClickTab(PageType type) {
    if (type == curPageType || std::exchange(Ctrl().tempClick, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    CLog::Log(Format("tempClick:{0}", Ctrl().tempClick));
    NewSkinUIControl::I().HideTaskFlag();
    if (type != PageType::HomePage) H5GaneEntryControl::I().isGuiding = false;
    if (type == PageType::HomePage) CheckShowPopUI(true);
    TurnTo(type);
    if (type == PageType::TrophyPage && TrophyLevelCtrl::I().isInGuiding) Ctrl().OpenFromHome("TrophyChaIntroUI");
}

/// Only where the calendar is a page: as a window it has an entry, which is pointed at like the others.
bool HomeMenuUI::PointAtTrophyTab() {
    constexpr float Dark = 0.8f;
    SceneObject* tab = btnTroChall.Object();
    if (!tab->ActiveSelf() || !TrophyLevelCtrl::I().isInGuiding) return false;
    const Vec2 size = tab->Size();
    if (!ForceGuideCtrl::ShowGuiRectView(tab, ForceGuideCtrl::CloseForceGuideUI, size.x, size.y, Dark)) return false;
    ForceGuideCtrl::SetHandRectPos(size.x * 0.3f, 0);  // below it the screen ends
    return true;
}

void HomeMenuUI::TurnTo(PageType type) {
    OpenPage(type);
    for (const Page& page : Pages())
        if (page.type == type) PageScrollContent->ShowPageTw(page.number, true, true);
}

void HomeMenuUI::GotoTrophyReward(RewardPageName list) {
    Ctrl().popups.Suspend();  // what else waits comes when the player is back on the path
    SetImgFillMask(false);
    AchievementCtl::Instance().ShowRewardPage(list);
    TurnTo(PageType::RankPage);
}

/// To the skins that cost coins.
void HomeMenuUI::AddCoins() {
    if (std::exchange(Ctrl().tempClick, true)) return;
    coins.GoShopping([this] { TurnTo(PageType::SkinPage); });
}

}  // namespace DrombPuzzle::UI::MainMenu
