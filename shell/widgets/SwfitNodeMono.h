#pragma once
#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

/// The picture of a switch: a knob that slides, over a picture for "off" that comes and goes.
class SwfitNodeMono : public Component {
public:
    Ref<Image> imgOff;
    Ref<SceneObject> imgOffNodeRect;  // the knob
    float closePosX = -56, openPosX = 56;
    FIELDS(imgOff, imgOffNodeRect, closePosX, openPosX)

    void RefreshSwift(bool isOn, bool animate);
    void OnDisabled() override { knobTween.Stop(); }
    bool isOn = false;

private:
    Tween knobTween;
};
