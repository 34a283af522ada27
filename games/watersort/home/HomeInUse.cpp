#include "games/watersort/home/HomeInUse.h"

#include "framework/ui/UIModule.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"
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

}  // namespace

GameFramework::BaseUI* HomeInUse::Open(bool isPassLevelBack, PageType page) {
    return ProcessControl::isStickHome ? OpenWindow(sticks, Args::Of(isPassLevelBack, StickPage(page)))
                                       : OpenWindow(usual, Args::Of(isPassLevelBack, page));
}

HomeScreen* HomeInUse::Shown() {
    GameFramework::BaseUI* home = UIModule::I().GetUI(usual);
    return dynamic_cast<HomeScreen*>(home ? home : UIModule::I().GetUI(sticks));
}

void HomeInUse::Close() {
    for (const char* home : {usual, sticks}) UIModule::I().CloseForName(home);
}

void HomeInUse::Announce(PopUIType type) {
    for (Home* home : {&Home::I(), &Home::OfSticks()}) {
        home->AddInPopUI(type);
        home->ShowAnnounced();
    }
}

void HomeInUse::TakeUp(PopUIType type) {
    constexpr PopUIType announced[] = {PopUIType::WheelEvDayReward, PopUIType::EvDayReward, PopUIType::FirstPassFlagUI};
    if (std::find(std::begin(announced), std::end(announced), type) == std::end(announced)) return;
    for (Home* home : {&Home::I(), &Home::OfSticks()}) home->popups.Remove(static_cast<int>(type));
}

}  // namespace DrombPuzzle
