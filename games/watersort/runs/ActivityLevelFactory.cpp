#include "games/watersort/runs/ActivityLevelFactory.h"

#include "games/watersort/modes/LevelControl.h"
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
    if (!LevelControl::I().Mode().IsOnPath()) return;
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

void ActivityLevelFactory::OnHome() { giftLevelCtrl->CheckStartActivityLevel(); }

void ActivityLevelFactory::SingleClassToNull() {
    for (const Ref<ActivityLevel>& event : All()) event->Disable();
}

}  // namespace DrombPuzzle
