#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/data/EffectCtrl.h"

namespace engine {
class Canvas;
}

namespace DrombPuzzle {

struct BoardLook;

/// The cap of a completed tube, and the effect that celebrates it.
class TubeCap {
public:
    explicit TubeCap(OutletOwner* tube) : imgCap(tube, "imgCap") {}

    void Init();
    void Wear(const BoardLook& look);
    void SetSize(bool sits);
    void Show(bool show);
    void SitDown();
    Tween Fall(std::function<void()> landed);

    /// Which one the process says. `inPreview`: the tube shows the player's choice in a window.
    void PlayComEffect(bool inPreview);
    void PlayConfetti();
    void CloseComEffect() { comEffect.CloseEffect(); }
    void SetEffectOrder(int order);

    Outlet<Image> imgCap;

private:
    static int GetComEffectId();

    Ref<Canvas> objComEffCanvas;
    NormalEffect comEffect;
    Vec2 capTargetPos;
};

}  // namespace DrombPuzzle
