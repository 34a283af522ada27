#include "games/drawline/screens/TipUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/drawline/level/LevelControl.h"

namespace Proj_Quib::UI::MainMenu {

void TipUI::Awake() {
    Level::LevelControl::I().IsCanDraw = false;
    const auto close = [this] {
        Level::LevelControl::I().IsCanDraw = true;
        CloseSelf();
    };
    AddClick(btn_exit, close);
    AddClick(btn_Iknow, close);
    SetText(txt_title, GetArg<std::string>(0));
    SetText(txt_content, GetArg<std::string>(1));
    SetText(txt_Iknow, GetArg<std::string>(2));
}

}  // namespace Proj_Quib::UI::MainMenu
