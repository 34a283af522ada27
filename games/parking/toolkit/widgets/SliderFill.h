#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

/// A bar whose filling slides in from the left.
class SliderFill : public Component {
public:
    Ref<SceneObject> fill;
    FIELDS(fill)

    float value() const { return shown; }
    /// 1 shows all of it.
    void SetValue(float value) {
        shown = value;
        if (fill) fill->SetAnchoredPosition({(value - 1) * fill->Size().x, 0});
    }

private:
    float shown = 0;
};

}  // namespace Proj_Tavik
