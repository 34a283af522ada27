#include "games/watersort/endgames/EndgameLevelUnlockPopUI.h"

#include "games/watersort/endgames/EndgameLevelContrl.h"

namespace DrombPuzzle::UI::MainMenu {

void EndgameLevelUnlockPopUI::Unlock() { EndgameLevelContrl::I().Unlock(); }
void EndgameLevelUnlockPopUI::OnRead() {
    EndgameLevelContrl& endgames = EndgameLevelContrl::I();
    endgames.isInGuiding = !endgames.IsComGuide();
}

}  // namespace DrombPuzzle::UI::MainMenu
