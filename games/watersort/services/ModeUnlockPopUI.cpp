#include "games/watersort/services/ModeUnlockPopUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace DrombPuzzle::UI::MainMenu {

void ModeUnlockPopUI::Awake() {
    EventPopUI::Awake();
    Unlock();
    PlayerProgress::I().SaveSoon();
    AudioCtrl::PlayAudio(SoundId::Notice);
}

void ModeUnlockPopUI::RegisterClickEvents() {
    Leave(btnExit);
    Leave(btnOK);
    AddClick(imgMask, &ModeUnlockPopUI::CloseSelf);
}

void ModeUnlockPopUI::CloseBefore() {
    EventPopUI::CloseBefore();
    OnRead();
    Home::I().RefreshEntries();
}

}  // namespace DrombPuzzle::UI::MainMenu
