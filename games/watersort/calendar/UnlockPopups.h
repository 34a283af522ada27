#pragma once
#include "games/watersort/services/ModeUnlockPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

class EveryChallUnlockPopUI : public ModeUnlockPopUI {
    void Unlock() override;
};
class DairlyModelUnlockPopUI : public ModeUnlockPopUI {
    void Unlock() override;
    void OnRead() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
