#include "framework/components/UIPolygonImage.h"

namespace GameFramework {

bool UIPolygonImage::HitAt(Vec2 local) const {
    // Inside where a line to the right crosses the border an odd number of times.
    bool inside = false;
    for (size_t i = 0, before = polygon.size() - 1; i < polygon.size(); before = i++) {
        const Vec2 a = polygon[i], b = polygon[before];
        if ((a.y > local.y) != (b.y > local.y) && local.x < (b.x - a.x) * (local.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    return inside;
}

}  // namespace GameFramework
