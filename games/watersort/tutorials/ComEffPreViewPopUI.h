#pragma once
#include "games/watersort/tutorials/ItemUseGuideUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Plays a finishing effect that may not be the player's yet. Opened with its skin.
class ComEffPreViewPopUI : public DemonstrationPopup {
public:
    ComEffPreViewPopUI();
    void OpenLater() override;
    void CloseBefore() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
