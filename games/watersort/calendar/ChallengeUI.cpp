#include "games/watersort/calendar/ChallengeUI.h"

#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void ChallengeUI::Awake() {
    DarilyChallLevelUICtrl::Instance().isGameSettle = false;
    AdControl::I().ShowBanner();
}

void ChallengeUI::RegisterClickEvents() {
    AddClick(btnExit, &ChallengeUI::OnClickClose);
    AddClick(btnStart, [this] {
        if (std::exchange(isStartClicked, true)) return;
        AudioCtrl::PlayAudio(SoundId::Click);
        Mode().EnterModel();
        CloseSelf();
    });
}

void ChallengeUI::OnClickClose() {
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
}

void ChallengeUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    AdControl::I().HideBanner();
    DarilyChallLevelUICtrl::Instance().RecycleItems();
}

}  // namespace DrombPuzzle::UI::MainMenu
