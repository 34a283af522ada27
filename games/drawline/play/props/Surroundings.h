#pragma once
#include "engine/base/Maths.h"
#include "engine/physics/Contacts2D.h"
#include "engine/scene/Component.h"

namespace engine {
class MeshRenderer;
}

namespace Proj_Quib {

/// A mark with an area of its own: while a finger draws, it steps out of the way of what lines keep away from.
class BlackLine : public Component, public ContactHooks2D {
public:
    void OnCreated() override;
    void OnStay2D(const Contact2D& contact) override;

private:
    void StepAwayFrom(const SceneObject& other);
};

/// Repeats the picture on its child "Plane" by the size of the first child, so that it never looks stretched.
class NoLineMaterial : public Component {
public:
    void OnFirstFrame() override;
    static void SetStandMatTextureValue(MeshRenderer& plane, Vec2 tiling);
};

}  // namespace Proj_Quib
