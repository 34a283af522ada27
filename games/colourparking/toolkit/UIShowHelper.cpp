#include "games/colourparking/toolkit/UIShowHelper.h"

namespace Proj_Pelk {

std::string UIShowHelper::UI_NameStr(UI_Name kind) {
    return kind >= UI_Name::ActivityUI && kind <= UI_Name::ChangeGameUI ? std::string(EnumName(kind)) : std::string();
}

}  // namespace Proj_Pelk
