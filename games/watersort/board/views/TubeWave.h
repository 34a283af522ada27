#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle {

class CupItemCtrl;

/// Where a tube's liquid is fallen into: rings on its surface, a splash, and bubbles that fade a second later. Some
/// tubes add an effect of their own.
class TubeWave : public Object {
public:
    explicit TubeWave(UIObject* tube) : imgReceiveWave(tube, "imgReceiWave"), view(tube) {}

    Ref<CupItemCtrl> cup;   // a complete tube keeps no bubbles
    std::string ownEffect;  // its path

    void SetSize(Vec2 size);
    void SetReceiveParShow(bool show, Color colour);
    /// Mean fill of the layers, capacity, height of one layer.
    void SetReceiveWavePos(float fill, int capacity, float layerHeight);
    /// Splash and bubbles go back to the pool, also those that still load.
    void Recycle();

    Outlet<Image> imgReceiveWave;

private:
    void SetWaterWavePar(bool show);
    void Spawn(const std::string& path, Ref<SceneObject> TubeWave::*slot);
    bool Take(SceneObject* object, Ref<SceneObject> TubeWave::*slot);
    void GiveBack(Ref<SceneObject>& object);
    void FadeBubbles();
    void SetBubbleAlpha(float alpha);

    UIObject* const view;
    Ref<SceneObject> splash, bubbles, own;
    Tween bubbleTween;
    bool recycled = false;
};

}  // namespace DrombPuzzle
