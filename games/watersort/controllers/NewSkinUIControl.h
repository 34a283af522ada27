#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/data/services/SkinControls.h"

namespace DrombPuzzle {

/// The skins in use, by kind. The skin screen isn't built yet: nothing can be bought or chosen.
class NewSkinUIControl : public GameFramework::ControlBase<NewSkinUIControl> {
public:
    CupSkinControl cupSkinControl;
    BgSkinControl bgSkinControl;
    HeadSkinControl headSkinControl;
    HeadFrameSkinControl headFrameSkinControl;
    ComEffectSkinControl comEffectSkinControl;

    NewSkinConst::SkinType curShowPageType = NewSkinConst::cupSkin;
    std::vector<int> UnlockFoods;

    /// No kind has a coin skin that is still to be bought.
    bool isUnlockAllCoinSkin() const { return true; }
    /// Tells whether a skin can be bought now.
    void CheckSkinUnlockRedPoint(const Delegate<bool>& show = {}) {
        if (show) show(false);
    }
    void HideTaskFlag() {}
    void RecordFoodGet(int /*food*/) {}
};

}  // namespace DrombPuzzle
