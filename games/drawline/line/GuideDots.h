#pragma once
#include <span>

#include "engine/draw/MeshRenderer.h"

namespace Proj_Quib {

/// Dots along the stroke that is stored with the level, until the player has drawn a line.
class GuideDots : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;
    /// Dots along any stroke, as children of an object.
    static void Show(SceneObject& parent, std::span<const Vec2> stroke, Color color);

private:
    void Hide();
};

}  // namespace Proj_Quib
