#include "games/watersort/modes/BoardLook.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/NewSkinConst.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

const CupSizeVConfig* BoardLook::TubeRow() const { return ConfigMgr::Instance().dicCupSizeV.Find(tube); }

/// Pictures for dark backgrounds have numbers of their own.
int BoardLook::OnBackground() const {
    constexpr int dark = 100;
    return isDark ? tubePicture + dark : tubePicture;
}

std::string BoardLook::FramePath(bool isOnBackground) const {
    return NewSkinConst::GetCupFramePath(isOnBackground ? OnBackground() : tubePicture);
}
std::string BoardLook::InsidePath() const { return NewSkinConst::GetCupInsidePath(tubePicture); }
std::string BoardLook::CapName() const {
    const CupSizeVConfig* row = TubeRow();
    return NewSkinConst::GetCapName(row && row->isHaveSoftCap == 1 ? OnBackground() : tubePicture);
}

bool BoardLook::IsForSticks() {
    return LevelControl::I().hasSticks || Now().background == NewSkinConst::stickBackground;
}

}  // namespace DrombPuzzle
