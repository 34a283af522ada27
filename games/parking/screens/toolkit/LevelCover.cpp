#include "games/parking/screens/toolkit/LevelCover.h"

#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik {

void LevelCover::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    MsgDispatcher::SendMessage(Msg::OnFullScreenUIOpen);
    if (GameManager* game = GameManager::Instance()) game->PauseGame();
}

void LevelCover::StopTime() {
    const GameManager* game = GameManager::Instance();
    if (GlobalRegisterControl::curGame != int(GameNameEnum::tavik) || !game || game->TotalCars() == 0) return;
    ReportMediator::ReportGamePuase();
    stoppedTime = true;
}

void LevelCover::Dispose() {
    if (std::exchange(stoppedTime, false)) ReportMediator::ReportGameContinue();
    if (GameManager* game = GameManager::Instance()) game->ContinueGame(false);
    MsgDispatcher::SendMessage(Msg::OnFullScreenUIClose);
    ParkingScreen::Dispose();
}

Tween CountUp(Text* text, int from, int to, float seconds) {
    MsgDispatcher::SendMessage(Msg::ShowMaskView);
    Tween::Call([] { MsgDispatcher::SendMessage(Msg::HideMaskView); }, seconds).SetUnscaled().Under(LevelControl::I().scope);
    return Tween::Run([shown = Ref(text), from, to](float part) { SetText(shown.Get(), ToText(from + int(std::lround(float(to - from) * part)))); }, seconds)
        .SetUnscaled()
        .Under(text);
}

}  // namespace Proj_Tavik
