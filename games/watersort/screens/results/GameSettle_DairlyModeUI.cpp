#include "games/watersort/screens/results/GameSettle_DairlyModeUI.h"

#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/calendar/EveryChallLevelUI.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void GameSettle_DairlyModeUI::Awake() {
    AdControl::I().ReportLevelSucceed();
    GameServices::I().CloseBgAudio();
    AudioCtrl::PlayAudio(SoundId::Win);
    Chests().isGameSettle = true;
    LevelMode::Current().ComOneLevel();
    const EveryChallLevelCrtl& days = EveryChallLevelCrtl::I();
    const int round = std::max(1, days.maxShowPro());
    imgProValue->SetAmount(static_cast<float>(std::min(days.GetCurShowLevelPro(), round)) / static_cast<float>(round));
}

void GameSettle_DairlyModeUI::Refresh() {
    Chests().LoadLevelItem([this](SceneObject* chest, int stage) { PlaceChest(objItems.Get(), chest, stage); });
}

void GameSettle_DairlyModeUI::RegisterClickEvents() {
    GameSettleUI::RegisterClickEvents();
    AddClick(imgMask, [] { Chests().RefreshOtherPreShow(0); });
}

void GameSettle_DairlyModeUI::CloseBefore() {
    GameSettleUI::CloseBefore();
    Chests().RecycleItems();
}

}  // namespace DrombPuzzle::UI::MainMenu
