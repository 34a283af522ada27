#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

namespace GameFramework {

/// Turns a press on the model's collider into an event; a window above the model keeps it from that.
class ModelClick : public Component, public ColliderPressHandler {
public:
    bool needCheck = true;  // off: windows don't matter
    FIELDS(needCheck)
    Event<> engineEvent;

    virtual void MouseDown();
    virtual bool NeedCheck() { return needCheck; }
    void OnColliderPress() override { MouseDown(); }
};

}  // namespace GameFramework
