#include "games/watersort/sticks/NHomeMenuUICtrl.h"

#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/modes/NormalLevelControl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "games/watersort/sticks/StickModelLevelUICtrl.h"

namespace DrombPuzzle {

namespace {

const std::map<PopUIType, const char*> popUIs = {
    {PopUIType::WheelEvDayReward, "WheelRewardUI"},
    {PopUIType::EvDayReward, "EvDayRewardUI"},
    {PopUIType::FirstPassFlagUI, "FirstPassLevelUI"},
    {PopUIType::OnlineLevelStartUI, "OnlineLevelUI"},
};

const std::map<NPageType, const char*> pages = {
    {NPageType::Archieve, "AchievementUI"},
    {NPageType::SkinPage, "NewSkinUI"},
    {NPageType::RankPage, "RankList_insertUI"},
    {NPageType::DrombPuzzlePage, "LevelPuzzleUI"},
};

}  // namespace

void NHomeMenuUICtrl::AddInPopUI(PopUIType type) {
    if (const auto pop = popUIs.find(type); pop != popUIs.end())
        popups.Add(static_cast<int>(type), [window = pop->second] { return OpenWindow(window); });
}

void NHomeMenuUICtrl::ShowPopUI() { popups.ShowNext(); }

void NHomeMenuUICtrl::OnInit() {
    openedPages.clear();
    tempClick = false;
    AdControl::I().HideBanner();
    GameServices::I().PlayBgAudio();
}

void NHomeMenuUICtrl::CloseUIBefore() {
    popups.Suspend();
    for (const NPageType page : std::exchange(openedPages, {}))
        GameFramework::UIModule::I().CloseForName(pages.at(page));
    StickModelLevelUICtrl::Instance().CloseBefore();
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
    level.SetCurLevelIndex(StickLevelControl::I().CurSelectLevelIndex());
    level.SetCurMaxLevelIndex(std::max(level.CurMaxLevelIndex(), level.CurLevelIndex()));
    NormalLevelControl::I().EnterModel();
}

}  // namespace DrombPuzzle
