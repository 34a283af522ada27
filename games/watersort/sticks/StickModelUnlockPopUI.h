#pragma once
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/services/ModeUnlockPopUI.h"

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
