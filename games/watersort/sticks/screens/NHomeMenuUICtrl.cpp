#include "games/watersort/sticks/screens/NHomeMenuUICtrl.h"

#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/screens/HomeMenu_StickModelUI.h"
#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

using UI::MainMenu::HomeMenu_StickModelUI;

namespace {

const std::map<NPageType, const char*> pages = {
    {NPageType::Archieve, "AchievementUI"},
    {NPageType::SkinPage, "NewSkinUI"},
    {NPageType::RankPage, "RankList_insertUI"},
    {NPageType::DrombPuzzlePage, "LevelPuzzleUI"},
};

}  // namespace

Home& Home::OfSticks() { return NHomeMenuUICtrl::Instance(); }

NHomeMenuUICtrl::NHomeMenuUICtrl()
    : archieveUnlockLv(Settings().archieveUnlockLv),
      skinUnlockLv(Settings().skinUnlockLv),
      rankUnlockLv(Settings().rankUnlockLv),
      plaxpuzzleUnlockLv(ConfigMgr::Instance().plaxpuzzleUnlockLv) {}

HomeMenu_StickModelUI* NHomeMenuUICtrl::homeMenuUI() const {
    return GameFramework::UIModule::I().GetUI<HomeMenu_StickModelUI>();
}

HomeScreen* NHomeMenuUICtrl::Screen() const { return homeMenuUI(); }

// --- the screen's life ---

void NHomeMenuUICtrl::OnInit() {
    openedPages.clear();
    tempClick = false;
    AdControl::I().HideBanner();
    GameServices::I().PlayBgAudio();
    if (directOpenPage != NPageType::HomePage) return;
    // a reward comes before anything else on the screen; the rest waits until the levels stand
    for (PopUIType type : {PopUIType::EvDayReward, PopUIType::WheelEvDayReward})
        if (popups.ShowEarly(static_cast<int>(type))) return homeMenuUI()->SetImgFillMask(true);
}

void NHomeMenuUICtrl::CloseUIBefore() {
    popups.Suspend();
    uiShowTime.RemoveTimeCount();
    for (const NPageType page : std::exchange(openedPages, {}))
        GameFramework::UIModule::I().CloseForName(pages.at(page));
    LevelControl::I().isSkipLevel = false;  // the way to the next level was the last to ask for it
    PlayerProgress& level = PlayerProgress::I();
    level.SetCurMaxLevelIndex(level.ReachedLevel());
}

void NHomeMenuUICtrl::OpenPage(NPageType page, SceneObject* root, Object* carousel) {
    const auto window = pages.find(page);
    if (window == pages.end()) return;
    NewSkinUIControl::I().HideTaskFlag();
    if (openedPages.insert(page).second)
        OpenWindow(window->second, Args::Of(root, carousel, page == NPageType::Archieve));
}

void NHomeMenuUICtrl::StartGame() {
    PlayerProgress& level = PlayerProgress::I();
    level.SetCurMaxLevelIndex(level.ReachedLevel());  // it may just be won
    level.SetCurLevelIndex(StickModelLevelUICtrl::Instance().CurSelectLevelIndex());
    NormalLevelControl::I().EnterModel();
}

}  // namespace DrombPuzzle
