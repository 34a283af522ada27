#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/data/LevelConfig.h"

namespace DrombPuzzle::UI::MainMenu {

/// The banner on a level that tells how hard it is.
class DiffFlag {
public:
    explicit DiffFlag(OutletOwner* level);
    /// Hides it for a usual level.
    void Refresh(DiffType type, const std::string& atlas);

private:
    Outlet<SceneObject> objDifficult;
    Outlet<Image> Img_DiffBg;
    Outlet<Text> txt_difficult;
    Outlet<SceneObject> objDiffEff, objSuperDiffEff, objMaskEff, objMutliDiffEff, objFifWaterEff, objLimitTimeEff;
};

}  // namespace DrombPuzzle::UI::MainMenu
