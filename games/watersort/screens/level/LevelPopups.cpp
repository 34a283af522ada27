#include "games/watersort/screens/level/LevelPopups.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle::UI::MainMenu {

void ContinueGameUI::InitializeComponent() { AddClick(imgMask, &ContinueGameUI::CloseSelf); }

void GameContinueUI::InitializeComponent() {
    AddClick(btnExit, &GameContinueUI::Continue);
    AddClick(btnContinue, &GameContinueUI::Continue);
}

void GameContinueUI::Continue() {
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
    LevelControl::I().StartTimeLevelCount(0);
}

}  // namespace DrombPuzzle::UI::MainMenu
