#include "games/watersort/board/views/TubeGlass.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle {

void TubeGlass::Wear(bool isOnBackground) {
    // Without its picture each would be a white bar. The inside is seen once both pictures are there.
    for (Image* part : {imgFrame.Get(), imgInside.Get()})
        if (part && !part->sprite) part->SetEnabled(false);
    const auto take = [this](const Outlet<Image>& part, const Outlet<Image>& other, Sprite* sprite) {
        if (!sprite || !part) return;
        part->SetSprite(sprite);
        part->SetEnabled(true);
        GameFramework::Show(imgInside, other && other->EnabledSelf());
    };
    const CupSkinControl& skin = NewSkinUIControl::I().cupSkinControl;
    skin.SetCurCupFrameSprite({view, [this, take](Sprite* sprite) { take(imgFrame, imgInside, sprite); }},
                              isOnBackground);
    skin.SetCurCupInsideSprite({view, [this, take](Sprite* sprite) { take(imgInside, imgFrame, sprite); }});
}

void TubeGlass::RefreshInsideAlpha() {
    GameFramework::UIExtension::SetAlpha(imgInside.Get(), NewSkinUIControl::I().bgSkinControl.GetCupInsideAph());
}

void TubeGlass::Hide() {
    for (Image* part : {imgFrame.Get(), imgInside.Get()})
        if (part) part->SetEnabled(false);
}

}  // namespace DrombPuzzle
