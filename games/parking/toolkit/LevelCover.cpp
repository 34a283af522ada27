#include "games/parking/toolkit/LevelCover.h"

#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/ShownGame.h"

namespace Proj_Tavik {

void LevelCover::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    MsgDispatcher::SendMessage(Msg::OnFullScreenUIOpen);
    if (GameManager* game = GameManager::Instance()) game->PauseGame();
}

void LevelCover::StopTime() {
    const GameManager* game = GameManager::Instance();
    if (ShownGame::InCity() || !game || game->TotalCars() == 0) return;
    ReportMediator::ReportGamePuase();
    stoppedTime = true;
}

void LevelCover::Dispose() {
    if (std::exchange(stoppedTime, false)) ReportMediator::ReportGameContinue();
    hold.reset();
    // The next one may be open already: its reader loses no seconds of the level.
    if (!LevelHold::Any() && !PopUIManger::IsShowing()) {
        if (GameManager* game = GameManager::Instance()) game->ContinueGame(false);
        MsgDispatcher::SendMessage(Msg::OnFullScreenUIClose);
    }
    ParkingScreen::Dispose();
}

}  // namespace Proj_Tavik
