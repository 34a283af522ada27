#include "games/watersort/home/HomeInUse.h"

#include "framework/ui/UIModule.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/HomeMenuUI.h"
#include "games/watersort/sticks/HomeMenu_StickModelUI.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

using GameFramework::UIModule;

namespace {

constexpr const char *usual = "HomeMenuUI", *sticks = "HomeMenu_StickModelUI";

/// That one has its tasks on a page of their own, and no calendar.
NPageType StickPage(PageType page) {
    switch (page) {
        case PageType::SkinPage: return NPageType::SkinPage;
        case PageType::RankPage: return NPageType::Archieve;
        default: return NPageType::HomePage;
    }
}

void ShowNews(auto* home) {
    if (home && home->isInstance) home->CheckShowPopUI(false);
}

}  // namespace

GameFramework::BaseUI* HomeInUse::Open(bool isPassLevelBack, PageType page) {
    return ProcessControl::isStickHome ? OpenWindow(sticks, Args::Of(isPassLevelBack, StickPage(page)))
                                       : OpenWindow(usual, Args::Of(isPassLevelBack, page));
}

GameFramework::BaseUI* HomeInUse::Shown() {
    GameFramework::BaseUI* home = UIModule::I().GetUI(usual);
    return home ? home : UIModule::I().GetUI(sticks);
}

void HomeInUse::Close() {
    for (const char* home : {usual, sticks}) UIModule::I().CloseForName(home);
}

UI::MainMenu::HomeCoins* HomeInUse::Coins() {
    if (auto* home = UIModule::I().GetUI<UI::MainMenu::HomeMenuUI>(); home && home->isInstance) return &home->coins;
    auto* home = UIModule::I().GetUI<UI::MainMenu::HomeMenu_StickModelUI>();
    return home && home->isInstance ? &home->coins : nullptr;
}

void HomeInUse::Announce(PopUIType type) {
    HomeMenuUICtrl::Instance().AddInPopUI(type);
    NHomeMenuUICtrl::Instance().AddInPopUI(type);
    ShowNews(HomeMenuUICtrl::Instance().homeMenuUI());
    ShowNews(NHomeMenuUICtrl::Instance().homeMenuUI());
}

void HomeInUse::TakeUp(PopUIType type) {
    constexpr PopUIType announced[] = {PopUIType::WheelEvDayReward, PopUIType::EvDayReward, PopUIType::FirstPassFlagUI};
    if (std::find(std::begin(announced), std::end(announced), type) == std::end(announced)) return;
    HomeMenuUICtrl::Instance().popups.Remove(static_cast<int>(type));
    NHomeMenuUICtrl::Instance().popups.Remove(static_cast<int>(type));
}

}  // namespace DrombPuzzle
