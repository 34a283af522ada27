// What the board wears, out of what the player has chosen.
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle {

BoardLook BoardLook::Now() {
    const NewSkinUIControl& skins = NewSkinUIControl::I();
    const BgSkinControl& background = skins.bgSkinControl;
    return {.tube = skins.cupSkinControl.CurUseSkinId(),
            .tubePicture = skins.cupSkinControl.curResId(),
            .background = background.curResId(),
            .isDark = background.colorAdjustType() == NewSkinConst::BgColorAdjustType::Dark,
            .insideAlpha = background.GetCupInsideAph(),
            .completionEffect = skins.comEffectSkinControl.curResId()};
}

void BoardLook::Follow(const Delegate<>& tube, const Delegate<>& background) {
    NewSkinUIControl::I().cupSkinControl.AddRefreshSkinAction(tube);
    NewSkinUIControl::I().bgSkinControl.AddRefreshSkinAction(background);
}

void BoardLook::Unfollow(const Delegate<>& tube, const Delegate<>& background) {
    NewSkinUIControl::I().cupSkinControl.RemoveRefreshSkinAction(tube);
    NewSkinUIControl::I().bgSkinControl.RemoveRefreshSkinAction(background);
}

}  // namespace DrombPuzzle
