#include "games/watersort/services/ModeUnlockPopUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void ModeUnlockPopUI::Awake() {
    Unlock();
    PlayerProgress::I().SaveSoon();
    AdControl::I().ShowBanner();
    AudioCtrl::PlayAudio(SoundId::Notice);
}

void ModeUnlockPopUI::RegisterClickEvents() {
    AddClick(btnExit, &ModeUnlockPopUI::OnClickClose);
    AddClick(btnOK, &ModeUnlockPopUI::OnClickClose);
    AddClick(imgMask, &ModeUnlockPopUI::CloseSelf);
}

void ModeUnlockPopUI::OnClickClose() {
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
}

void ModeUnlockPopUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    AdControl::I().HideBanner();
    OnRead();
    Home::I().RefreshEntries();
}

}  // namespace DrombPuzzle::UI::MainMenu
