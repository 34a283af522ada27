#include "games/packing/helpers/UIControl.h"

#include "common/game/BoardHold.h"
#include "framework/ui/UIModule.h"

namespace Proj_Sarn {

bool UIControl::IsMainUITop() const { return !CommonGameModule::BoardHold::Any(); }

GameFramework::BaseUI* UIControl::Open(const std::string& window) {
    return GameFramework::UIModule::I().Open("Proj_Sarn.UI.MainMenu", window);
}

}  // namespace Proj_Sarn
