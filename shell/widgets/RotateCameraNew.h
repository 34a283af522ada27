#pragma once
#include "engine/scene/SceneObject.h"

/// Names the object that a camera turns around; the game's own code turns it.
class RotateCameraNew : public Component {
public:
    Ref<SceneObject> target;
    FIELDS(target)
};
