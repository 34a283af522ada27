#pragma once
#include <optional>

#include "engine/base/Maths.h"

namespace engine {

/// A box as it lies in the world.
struct BoxShape {
    Vec3 middle;
    Vec3 axes[3];  // of length 1
    float half[3] = {0, 0, 0};

    /// Null where it has no volume or stands nowhere.
    static std::optional<BoxShape> Make(const Matrix& place, Vec3 center, Vec3 size);
    /// Half the size of the upright box around it.
    Vec3 Reach() const;
    /// The distance at which a ray comes in from outside; below 0 for none. The direction has length 1.
    float Enter(Vec3 from, Vec3 direction) const;
    Vec3 Nearest(Vec3 point) const;
    /// Sharing a face is no overlap.
    bool Overlaps(const BoxShape& other) const;
};

}  // namespace engine
