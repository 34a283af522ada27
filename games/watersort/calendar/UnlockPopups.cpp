#include "games/watersort/calendar/UnlockPopups.h"

#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"

namespace DrombPuzzle::UI::MainMenu {

void EveryChallUnlockPopUI::Unlock() { EveryChallLevelCrtl::I().Unlock(); }

void DairlyModelUnlockPopUI::Unlock() { DairlyLevelControl::I().Saved().isAlreadyUnlock = true; }
void DairlyModelUnlockPopUI::OnRead() { DairlyLevelControl::I().UnlockDairlyModel(); }

}  // namespace DrombPuzzle::UI::MainMenu
