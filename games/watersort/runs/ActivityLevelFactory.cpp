#include "games/watersort/runs/ActivityLevelFactory.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/runs/GiftGetUI.h"
#include "games/watersort/runs/RaceCompleUI.h"
#include "games/watersort/runs/RaceProShowUI.h"
#include "games/watersort/runs/RaceStartUI.h"
#include "games/watersort/runs/RaceTrack.h"
#include "games/watersort/runs/TreasureUI.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

ActivityLevelFactory::ActivityLevelFactory()
    : raceLevelCtrl(New<RaceLevelCtrl>()),
      treasureLevelCtrl(New<TreasureLevelCtrl>()),
      giftLevelCtrl(New<GiftLevelCtrl>()),
      nTreasureLevelCtrl(New<NTreasureLevelCtrl>()),
      chanpionshipTCtrl(New<ChanpionshipTCtrl>()) {
    seconds.AddTimeCount({}, {this, [this] {
                                  for (ActivityLevel* event : All())
                                      if (event->isOpenAcitivityFunc) event->OnSecond();
                              }});
}

ActivityLevelFactory::~ActivityLevelFactory() {
    for (ActivityLevel* event : All()) DestroyNow(event);
}

std::array<ActivityLevel*, 5> ActivityLevelFactory::All() const {
    return {raceLevelCtrl.Get(), treasureLevelCtrl.Get(), giftLevelCtrl.Get(), nTreasureLevelCtrl.Get(),
            chanpionshipTCtrl.Get()};
}

void ActivityLevelFactory::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<RaceLevelManager, TreasureLevelManager, GiftLevelManager, NTreasureLevelManager,
                              ChampionshipManger>(registry, "DrombPuzzle");
    GameFramework::AddAll<RaceStartUI, PlayerRaceBigItem, RaceProShowUI, LevelProItem, ChampionshipProShowUI,
                          ChampionshipShowItem, RaceCompleSucUI, RaceCompleFailUI, TreasureTipUI, NTreasureBoxFindUI,
                          OpenNTreasurePopUI, GiftGetUI, GetGiftItem, RaceTrack>(registry);
}

Competition& ActivityLevelFactory::OpenCompetition() const {
    if (raceLevelCtrl->isOpenAcitivityFunc) return *raceLevelCtrl;
    return *chanpionshipTCtrl;
}

void ActivityLevelFactory::StartActivityLevel() {
    giftLevelCtrl->CheckStartActivityLevel();  // the player may come from another level
    if (raceLevelCtrl->StartActivityLevel() || treasureLevelCtrl->StartActivityLevel() ||
        giftLevelCtrl->StartActivityLevel())
        return;
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::LevelModel);
}

void ActivityLevelFactory::OnLevelWon() {
    if (!LevelMode::Current().IsOnPath()) return;
    raceLevelCtrl->CheckEndActivityLevel();
    treasureLevelCtrl->CheckEndActivityLevel();
    giftLevelCtrl->CheckEndActivityLevel();
}

void ActivityLevelFactory::OnNewLevel() {
    for (ActivityLevel* event : {static_cast<ActivityLevel*>(chanpionshipTCtrl.Get()),
                                 static_cast<ActivityLevel*>(nTreasureLevelCtrl.Get())}) {
        if (!event->isOpenAcitivityFunc) continue;
        event->CheckUnlock();
        event->CheckEndActivityLevel();
    }
}

void ActivityLevelFactory::OnHome() { giftLevelCtrl->CheckStartActivityLevel(); }

void ActivityLevelFactory::OnOldRecords() {
    treasureLevelCtrl->UpdateOldData();
    giftLevelCtrl->UpdateOldData();
}

// --- on the home screen ---

namespace {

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
        Home::I().OpenFromHome("OpenNTreasurePopUI");
    else
        Home::I().ShowKeyLevel();
}
std::string TreasureTime() {
    NTreasureLevelCtrl& hunt = *Events().nTreasureLevelCtrl;
    return hunt.isOpenAcitivityFunc ? ExtesionMethod::GetMinSecStr_H(hunt.CurTimeCount(), true)
                                    : ExtesionMethod::GetMinSecStr(Events().treasureLevelCtrl->CurTimeCount());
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
             .isShown = [] { return StartsOrRuns(*Events().raceLevelCtrl); },
             .window = "RaceProShowUI",
             .isSilent = true},
            {.button = "btnTreasureBox",
             .isShown = IsTreasureShown,
             .tap = TapTreasure,
             .text = TreasureTime,
             .hasRedDot = [] { return Events().nTreasureLevelCtrl->IsCanOpenBox(); },
             .calls = [] { return Events().nTreasureLevelCtrl->IsCanOpenBox(); }},  // the hunt ends, its chests with it
            {.button = "btnChampionship",
             .isShown = IsChampionshipShown,
             .window = "ChampionshipProShowUI",
             .text = ChampionshipTime}};
}

}  // namespace DrombPuzzle
