#pragma once
#include "engine/scene/SceneObject.h"

namespace UIComponment {

enum class HorizontalAnchor : int { Center, Left, Right };
enum class VerticalAnchor : int { Middle, Top, Buttom };

/// Makes a picture cover its whole canvas and keep its proportions.
class UIBGScaler : public Component {
public:
    Vec2 textureOriginSize{2048, 2048};
    HorizontalAnchor horizontalAnchor = HorizontalAnchor::Center;  // which side stays in view
    VerticalAnchor verticalAnchor = VerticalAnchor::Middle;  // kept with the screens; the fitting is always central
    FIELDS(textureOriginSize, horizontalAnchor, verticalAnchor)
    void Scaler();
    void OnFirstFrame() override { Scaler(); }
};

}  // namespace UIComponment
