#include "games/watersort/screens/results/GameRestartUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/screens/level/LevelPopups.h"
#include "games/watersort/screens/results/GameEndPopUI.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void GameRestartUI::Awake() { AdControl::I().ReportLevelPause(); }

void GameRestartUI::RegisterClickEvents() {
    AddClick(btnExit, &GameRestartUI::Resume);
    AddClick(btnBack, &GameRestartUI::Resume);
    AddClick(btnRestart, &GameRestartUI::Restart);
}

void GameRestartUI::Resume() {
    if (MainFunUICtrl::Instance().isStartRestart) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    AdControl::I().ReportLevelContinue(true);
    if (auto* notice = UIModule::I().GetUI<GameEndPopUI>()) {
        GameEndPopUI::ShowNoWayTip();
        notice->CloseSelf();
    }
    LevelControl::I().StartTimeLevelCount(LevelControl::I().curTimeLevelCount);
    CloseSelf();
}

void GameRestartUI::Restart() {
    AudioCtrl::PlayAudio(SoundId::Click);
    UIModule::I().Close<GameEndPopUI>();
    const auto done = scope.Guard([this] {
        CloseSelf();
        UIModule::I().Show<GameContinueUI>();
    });
    MainFunUICtrl::Instance().RestartLevel(done, true);
}

}  // namespace DrombPuzzle::UI::MainMenu
