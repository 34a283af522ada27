#include "games/packing/flow/MaskRayUI.h"

#include "games/packing/level/LevelProgress.h"

namespace Proj_Sarn::UI::MainMenu {

void MaskRayUI::Awake() {
    instance = this;
    // It may have been wanted before it was there.
    Levels().DisableOperateUI() ? Show() : Hide();
}

void MaskRayUI::Dispose() {
    if (instance == this) instance = nullptr;
    BaseUI::Dispose();
}

}  // namespace Proj_Sarn::UI::MainMenu
