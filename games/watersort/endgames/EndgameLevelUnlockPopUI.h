#pragma once
#include "games/watersort/services/ModeUnlockPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The endgames can be played from now on.
class EndgameLevelUnlockPopUI : public ModeUnlockPopUI {
    void Unlock() override;
    void OnRead() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
