#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/data/services/SkinControls.h"

namespace DrombPuzzle {

/// The skins of the game, one control for each kind.
class NewSkinUIControl : public GameFramework::ControlBase<NewSkinUIControl> {
public:
    CupSkinControl cupSkinControl;
    BgSkinControl bgSkinControl;
    HeadSkinControl headSkinControl;
    HeadFrameSkinControl headFrameSkinControl;
    ComEffectSkinControl comEffectSkinControl;

    void CheckSkinUnlockRedPoint() {}
};

}  // namespace DrombPuzzle
