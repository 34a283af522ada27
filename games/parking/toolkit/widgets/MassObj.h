#pragma once
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

/// Lets a mesh wobble after its object, as if on a spring: its look, "Springy", bends it toward "_FollowPos".
class MassObj : public Component {
public:
    float stiffness = 1000, damping = 20;
    FIELDS(stiffness, damping)
    Vec3 FollowPosition() const { return follow; }
    static void AddLook();

    void OnEnabled() override { Rest(); }
    void OnDisabled() override { Rest(); }
    void OnUpdate() override;

private:
    void Rest() { follow = Owner()->Position(), velocity = {}; }
    void Measure(MeshRenderer& renderer);
    void Swing(float seconds);

    Vec3 follow, velocity;
    uint64_t measured = 0;  // the mesh's id
    float bottom = 0;
};

}  // namespace Proj_Tavik
