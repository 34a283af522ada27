#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A box in the world that rays hit and others run into. It follows its object: whoever moves the object and asks in
/// the same call finds the box at its new place. Layer and tag are those of the object. Nothing pushes it: objects move
/// themselves.
class BoxCollider : public Component {
public:
    FIELDS(center, size, trigger)

    /// In units of the object.
    Vec3 Center() const { return center; }
    Vec3 Size() const { return size; }
    void SetBox(Vec3 center, Vec3 size);
    /// Lets others pass.
    bool Trigger() const { return trigger; }
    void SetTrigger(bool on);

    void OnFieldsSet() override { SetBox(center, size); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend struct BoxRows;
    Vec3 center, size{1, 1, 1};
    bool trigger = false;
    int place = -1;  // among the rows of the world, while it is switched on
};

/// For components beside a box: another box has begun to touch it. Told once to both sides until they part; one of the
/// two must be a trigger. Like other events, only enabled components hear it.
struct BoxEnterHandler {
    virtual void OnBoxEnter(BoxCollider& other) = 0;
    virtual ~BoxEnterHandler() = default;
};

}  // namespace engine
