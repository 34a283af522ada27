#include "games/watersort/runs/ActivityLevelFactory.h"

#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/home/HomeMenuUICtrl.h"
#include "games/watersort/modes/LevelMode.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

ActivityLevelFactory::ActivityLevelFactory()
    : raceLevelCtrl(New<ActivityLevel>()),
      treasureLevelCtrl(New<ActivityLevel>()),
      giftLevelCtrl(New<ActivityLevel>()),
      nTreasureLevelCtrl(New<ActivityLevel>()),
      chanpionshipTCtrl(New<ActivityLevel>()) {}

ActivityLevelFactory::~ActivityLevelFactory() {
    for (const Ref<ActivityLevel>& event : All()) DestroyNow(event);
}

std::array<Ref<ActivityLevel>, 5> ActivityLevelFactory::All() const {
    return {raceLevelCtrl, treasureLevelCtrl, giftLevelCtrl, nTreasureLevelCtrl, chanpionshipTCtrl};
}

void ActivityLevelFactory::StartActivityLevel() {
    for (const Ref<ActivityLevel>& event : {raceLevelCtrl, treasureLevelCtrl, giftLevelCtrl})
        if (event->StartActivityLevel()) return;
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::LevelModel);
}

void ActivityLevelFactory::OnLevelWon() {
    if (!LevelMode::Current().IsOnPath()) return;
    for (const Ref<ActivityLevel>& event : {raceLevelCtrl, treasureLevelCtrl, giftLevelCtrl})
        event->CheckEndActivityLevel();
}

void ActivityLevelFactory::OnNewLevel() {
    for (const Ref<ActivityLevel>& event : {chanpionshipTCtrl, nTreasureLevelCtrl}) {
        if (!event->isOpenAcitivityFunc) continue;
        event->CheckUnlock();
        event->CheckEndActivityLevel();
    }
}

void ActivityLevelFactory::OnHome() {
    giftLevelCtrl->CheckStartActivityLevel();
    giftLevelCtrl->CheckEndActivityLevel();
}

// --- on the home screen ---

namespace {

ActivityLevelFactory& Events() { return ActivityLevelFactory::Instance(); }

/// An event starts when somebody looks for it and it is due.
bool StartsOrRuns(ActivityLevel& event) {
    if (!event.isOpenAcitivityFunc) return false;
    event.CheckStartActivityLevel();
    return event.IsInActivity();
}

bool IsTreasureShown() {
    ActivityLevel& treasure = *Events().nTreasureLevelCtrl;
    return (treasure.IsAlreadyUnlock() && StartsOrRuns(treasure)) || StartsOrRuns(*Events().treasureLevelCtrl);
}
void TapTreasure() {
    if (Events().nTreasureLevelCtrl->isOpenAcitivityFunc)
        HomeMenuUICtrl::Instance().OpenFromHome("OpenNTreasurePopUI");
    else
        HomeMenuUICtrl::Instance().ShowKeyLevel();
}
std::string TreasureTime() {
    ActivityLevel &treasure = *Events().nTreasureLevelCtrl, &old = *Events().treasureLevelCtrl;
    return ExtesionMethod::GetMinSecStr((treasure.isOpenAcitivityFunc ? treasure : old).CurTimeCount());
}

bool IsChampionshipShown() {
    ActivityLevel& championship = *Events().chanpionshipTCtrl;
    return championship.IsAlreadyUnlock() && StartsOrRuns(championship);
}
std::string ChampionshipTime() {
    return ExtesionMethod::GetMinSecStr_H(Events().chanpionshipTCtrl->CurTimeCount(), true);
}

}  // namespace

std::vector<HomeEntry> ActivityLevelFactory::HomeEntries() {
    return {{.button = "objCompetition",
             .isShown = [] { return Events().raceLevelCtrl->IsInActivity(); },
             .window = "RaceProShowUI",
             .isSilent = true},
            {.button = "btnTreasureBox", .isShown = IsTreasureShown, .tap = TapTreasure, .text = TreasureTime},
            {.button = "btnChampionship",
             .isShown = IsChampionshipShown,
             .window = "ChampionshipProShowUI",
             .text = ChampionshipTime}};
}

void ActivityLevelFactory::SingleClassToNull() {
    for (const Ref<ActivityLevel>& event : All()) event->Disable();
}

}  // namespace DrombPuzzle
