#pragma once
#include "engine/scene/SceneObject.h"

/// Fits a panel into the part of the screen that notch and gesture bar leave free. Once, when it is created.
class SafeAreaPanel : public Component {
public:
    Ref<SceneObject> target;  // this object where it isn't set
    FIELDS(target)
    void OnCreated() override;
};
