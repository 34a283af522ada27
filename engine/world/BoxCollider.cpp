#include "engine/world/BoxCollider.h"

#include "engine/world/BoxRows.h"
#include "engine/world/BoxWorld.h"

namespace engine {

void BoxCollider::SetBox(Vec3 to, Vec3 by) {
    center = to, size = by;
    const float volume = size.x * size.y * size.z, place = center.x + center.y + center.z;
    if (volume == 0 || !std::isfinite(volume + place))
        Log::Warning(Format("Box of {0}: size {1} {2} {3} at {4} {5} {6} has no volume, so nothing meets it",
                            Owner() ? Owner()->Path() : "an object", size.x, size.y, size.z, center.x, center.y,
                            center.z));
    BoxRows::Change(*this);
}

void BoxCollider::SetTrigger(bool on) {
    if (std::exchange(trigger, on) != on) BoxRows::Change(*this);
}

void BoxCollider::OnEnabled() { BoxRows::Add(*this); }

void BoxCollider::OnDisabled() {
    BoxRows::Remove(*this);
    BoxWorld::Part(*this);
}

}  // namespace engine
