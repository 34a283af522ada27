#pragma once
#include "games/watersort/services/ModeUnlockPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Tells of the games on the web, and leads there.
class EnterH5UnlockPopUI : public ModeUnlockPopUI {
public:
    void Refresh() override;
    Outlet<Image> imgH5UnlockImg{this, "imgH5UnlockImg"};

protected:
    void Unlock() override;
    void RegisterClickEvents() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
