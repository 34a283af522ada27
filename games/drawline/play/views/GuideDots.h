#pragma once
#include <span>

#include "engine/draw/MeshRenderer.h"

namespace Proj_Quib {

/// Dots along the stroke that is stored with the level.
class GuideDots : public Component {
public:
    void OnCreated() override;
    /// Dots along any stroke, as children of an object.
    static void Show(SceneObject& parent, std::span<const Vec2> stroke, Color color);
};

}  // namespace Proj_Quib
