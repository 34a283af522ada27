#include "games/watersort/calendar/ChallengeUI.h"

#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle::UI::MainMenu {

void ChallengeUI::Awake() {
    EventPopUI::Awake();
    Chests().isGameSettle = false;
}

void ChallengeUI::RegisterClickEvents() {
    Leave(btnExit);
    Leave(btnStart, [this] { Mode().EnterModel(); });
}

void ChallengeUI::CloseBefore() {
    EventPopUI::CloseBefore();
    Chests().RecycleItems();
}

}  // namespace DrombPuzzle::UI::MainMenu
