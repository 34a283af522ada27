#pragma once
#include "engine/canvas/Layouts.h"

namespace Proj_Tavik {

/// Where more lie in a row or grid than fit, all are smaller.
inline void ShrinkToRoom(SceneObject& places) {
    const Vec2 room = places.Size(), needed = Arranger::PreferredSize(places);
    places.SetLocalScale(std::min({1.f, room.x / std::max(1.f, needed.x), room.y / std::max(1.f, needed.y)}));
}

}  // namespace Proj_Tavik
