#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/skins/SkinControls.h"

namespace DrombPuzzle {

/// Pages of the skin screen.
enum class SkinUIPageType : int { CupSkinPage = 1, ComEffSkinPage, BgSkinPage, FoodPage, HeadSkinPage };

/// The skins in use, by kind. The skin screen isn't built yet: nothing can be bought or chosen.
class NewSkinUIControl : public GameFramework::ControlBase<NewSkinUIControl> {
public:
    CupSkinControl cupSkinControl;
    BgSkinControl bgSkinControl;
    HeadSkinControl headSkinControl;
    HeadFrameSkinControl headFrameSkinControl;
    ComEffectSkinControl comEffectSkinControl;

    SkinUIPageType curShowPageType = SkinUIPageType::CupSkinPage;
    std::vector<int> UnlockFoods;

    bool isNeedShowHeadSkinPage() const { return false; }
    bool isNeedShowComEffSkinPage() const { return false; }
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
