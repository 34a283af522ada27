#pragma once
#include "games/watersort/board/views/EffectCtrl.h"
#include "games/watersort/calendar/ModeUnlockPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The stick mode opens.
class StickModelUnlockPopUI : public ModeUnlockPopUI {
public:
    void Refresh() override;
    void OpenLater() override;

private:
    void Unlock() override;
    void OnRead() override;

    NormalEffect stars{1006};
};

}  // namespace DrombPuzzle::UI::MainMenu
