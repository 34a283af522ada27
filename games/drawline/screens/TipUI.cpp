#include "games/drawline/screens/TipUI.h"

#include "framework/ui/OptionalParts.h"

namespace Proj_Quib::UI::MainMenu {

void TipUI::Awake() {
    AddClick(btn_exit, [this] { CloseSelf(); });
    AddClick(btn_Iknow, [this] { CloseSelf(); });
    SetText(txt_title, GetArg<std::string>(0));
    SetText(txt_content, GetArg<std::string>(1));
    SetText(txt_Iknow, GetArg<std::string>(2));
}

}  // namespace Proj_Quib::UI::MainMenu
