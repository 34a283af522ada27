#pragma once
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace engine {

/// Alpha, taps and blocking for everything below it.
class AlphaGroup : public Component {
public:
    float alpha = 1;
    bool touchable = true;  // off: buttons below it don't react
    bool blocks = true;     // off: taps go through to what lies behind
    bool ignoreParents = false;
    FIELDS(alpha, touchable, blocks, ignoreParents)
    void SetAlpha(float alpha);
    void SetTouchable(bool on) { touchable = on; }
    void OnEnabled() override;
    void OnDisabled() override;
    /// The product over all groups above an object, itself included.
    static float AlphaOf(const SceneObject* object);
    static bool TouchableAt(const SceneObject* object);
};

/// Shows what lies below it only where its own image is opaque.
class Mask : public Component {
public:
    bool showsItself = true;
    bool inverted = false;  // shows only outside the image
    FIELDS(showsItself, inverted)
    void OnEnabled() override;
    void OnDisabled() override;
};

/// Shows what lies below it only inside its rectangle; taps outside don't hit either.
class RectClip : public Component {
public:
    Vec4 padding;  // left, bottom, right, top
    FIELDS(padding)
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
