#pragma once
#include "engine/canvas/Image.h"

namespace GameFramework {

/// An image that shows nothing and is hit only within its polygon: for irregular places that can be tapped.
class UIPolygonImage : public Image {
public:
    std::vector<Vec2> polygon;  // corners, from the object's pivot
    FIELDS_OF(Image, polygon)

    bool HitAt(Vec2 local) const override;
    void Build(CanvasMesh& mesh) override { mesh.clear(); }
};

}  // namespace GameFramework
