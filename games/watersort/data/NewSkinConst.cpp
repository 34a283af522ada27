#include "games/watersort/data/NewSkinConst.h"

#include "games/watersort/data/ExtesionMethod.h"

namespace DrombPuzzle {

std::string NewSkinConst::Name(const char* prefix, int number) {
    return prefix + ExtesionMethod::IntToString(number, true);
}

std::string NewSkinConst::GetIcon(SkinType kind, int number) {
    switch (kind) {
        case cupSkin: return GetCupIconPath(number);
        case bgSkin: return GetBgIconPath(number);
        case headSkin: return GetHeadName(number);
        case headFramSkin: return GetHeadFrameName(number);
        case comEffectSkin: break;
    }
    return GetComEffIconPath(number);
}

}  // namespace DrombPuzzle
