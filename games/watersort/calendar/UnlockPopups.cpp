#include "games/watersort/calendar/UnlockPopups.h"

#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/calendar/EndgameLevelContrl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"

namespace DrombPuzzle::UI::MainMenu {

void EveryChallUnlockPopUI::Unlock() { EveryChallLevelCrtl::I().Unlock(); }

void DairlyModelUnlockPopUI::Unlock() { DairlyLevelControl::I().Saved().isAlreadyUnlock = true; }
void DairlyModelUnlockPopUI::OnRead() { DairlyLevelControl::I().UnlockDairlyModel(); }

void EndgameLevelUnlockPopUI::Unlock() { EndgameLevelContrl::I().Unlock(); }
void EndgameLevelUnlockPopUI::OnRead() {
    EndgameLevelContrl& endgames = EndgameLevelContrl::I();
    endgames.isInGuiding = !endgames.IsComGuide();
}

}  // namespace DrombPuzzle::UI::MainMenu
