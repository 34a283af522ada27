#include "engine/world/BoxRows.h"

namespace engine {

BoxRows& BoxRows::All() {
    static auto& all = *new BoxRows;
    return all;
}

void BoxRows::Add(BoxCollider& box) {
    BoxRows& all = All();
    box.place = int(all.boxes.size());
    all.boxes.push_back(&box);
    all.shapes.emplace_back();
    for (auto& bound : all.bounds) bound.push_back(0);
    all.stirred.push_back(0);
    all.stood.emplace_back();
    all.versions.push_back(0);
    all.changed = true;
}

void BoxRows::Remove(BoxCollider& box) {
    BoxRows& all = All();
    const size_t row = size_t(std::exchange(box.place, -1));
    all.boxes.back()->place = all.boxes.back() == &box ? -1 : int(row);
    const auto close = [row](auto& column) { column[row] = column.back(), column.pop_back(); };
    close(all.boxes), close(all.shapes), close(all.stirred), close(all.stood), close(all.versions);
    for (auto& bound : all.bounds) close(bound);
}

void BoxRows::Change(const BoxCollider& box) {
    if (box.place < 0) return;
    All().versions[size_t(box.place)] = 0;
    All().changed = true;
}

BoxRows& BoxRows::Fresh() {
    BoxRows& all = All();
    if (!all.changed && all.changes == Placement::Changes()) return all;
    for (size_t row = 0; row < all.boxes.size(); ++row) {
        const uint32_t version = all.boxes[row]->Owner()->Version(), before = std::exchange(all.versions[row], version);
        if (before == version) continue;
        all.stirred[row] = all.anyStirred = true;
        all.Measure(row, before == 0);
    }
    all.changed = false;
    all.changes = Placement::Changes();
    return all;
}

void BoxRows::Measure(size_t row, bool first) {
    const BoxCollider& box = *boxes[row];
    const Matrix& place = box.Owner()->ToWorld();
    if (const auto shape = BoxShape::Make(place, box.Center(), box.Size())) {
        shapes[row] = *shape;
        return Bind(row, shape->middle - shape->Reach(), shape->middle + shape->Reach());
    }
    const Vec3 at = place.Point({});
    if ((first || shapes[row].half[0] > 0) && !std::isfinite(at.x + at.y + at.z))
        Log::Warning(
            Format("Box of {0}: it stands at {1} {2} {3}, so nothing meets it", box.Owner()->Path(), at.x, at.y, at.z));
    shapes[row] = {};
    constexpr float nowhere = std::numeric_limits<float>::max();
    Bind(row, Vec3(nowhere, nowhere, nowhere), Vec3(nowhere, nowhere, nowhere));
}

void BoxRows::Bind(size_t row, Vec3 low, Vec3 high) {
    const float numbers[] = {low.x, low.y, low.z, high.x, high.y, high.z};
    for (size_t i = 0; i < BoundCount; ++i) bounds[i][row] = numbers[i];
}

}  // namespace engine
