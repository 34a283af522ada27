#include "games/watersort/board/views/TubeGlass.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/modes/BoardLook.h"

namespace DrombPuzzle {

void TubeGlass::Wear(const BoardLook& look, bool isOnBackground) {
    // Without its picture each would be a white bar. The inside is seen once both pictures are there.
    for (Image* part : {imgFrame.Get(), imgInside.Get()})
        if (part && !part->sprite) part->SetEnabled(false);
    const auto take = [this](const Outlet<Image>& part, const Outlet<Image>& other, Sprite* sprite) {
        if (!sprite || !part) return;
        part->SetSprite(sprite);
        part->SetEnabled(true);
        GameFramework::Show(imgInside, other && other->EnabledSelf());
    };
    auto& pictures = GameServices::I().loadSpriteCtrl;
    pictures.SetSprite(look.FramePath(isOnBackground),
                       {view, [this, take](Sprite* sprite) { take(imgFrame, imgInside, sprite); }});
    pictures.SetSprite(look.InsidePath(), {view, [this, take](Sprite* sprite) { take(imgInside, imgFrame, sprite); }});
}

void TubeGlass::RefreshInsideAlpha() {
    GameFramework::UIExtension::SetAlpha(imgInside.Get(), BoardLook::Now().insideAlpha);
}

void TubeGlass::Hide() {
    for (Image* part : {imgFrame.Get(), imgInside.Get()})
        if (part) part->SetEnabled(false);
}

}  // namespace DrombPuzzle
