#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/world/BoxCollider.h"
#include "engine/world/BoxShape.h"

namespace engine {

/// The boxes as the world keeps them, one row each. Their bounds lie side by side, so that a question runs over them
/// quickly and looks at a box itself only where it must.
struct BoxRows {
    enum Bound { LowX, LowY, LowZ, HighX, HighY, HighZ, BoundCount };

    std::vector<BoxCollider*> boxes;
    std::vector<BoxShape> shapes;
    std::array<std::vector<float>, BoundCount> bounds;
    std::vector<uint8_t> stirred;            // changed since enters were told last
    std::vector<std::optional<Vec3>> stood;  // where it was then
    bool anyStirred = false;

    /// As they are now: whatever was moved before a question is seen by it.
    static BoxRows& Fresh();

    static void Add(BoxCollider& box);
    static void Remove(BoxCollider& box);
    /// It has changed in a way that its object's placement doesn't tell.
    static void Change(const BoxCollider& box);
    static size_t RowOf(const BoxCollider& box) { return size_t(box.place); }

private:
    static BoxRows& All();
    void Measure(size_t row, bool first);
    void Bind(size_t row, Vec3 low, Vec3 high);
    std::vector<uint32_t> versions;  // of the placement that the row shows; 0 for none
    uint64_t changes = 0;
    bool changed = false;
};

}  // namespace engine
