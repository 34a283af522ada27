#include "engine/world/BoxWorld.h"

#include "engine/world/BoxRows.h"

namespace engine {

namespace {

/// Questions to the world must be of numbers. A caller that asks in each frame is told once.
bool IsNumber(float sum, const char* what) {
    if (std::isfinite(sum)) return true;
    static bool told = false;
    if (!std::exchange(told, true))
        Log::Warning(Format("Box world: {0} that isn't made of numbers hits nothing", what));
    return false;
}

bool Fits(const BoxCollider& box, int layers, Triggers triggers) {
    return (layers >> box.Owner()->Layer() & 1) && (triggers == Triggers::Hit || !box.Trigger());
}

/// Keeps the nearest, in order.
void Insert(std::span<BoxHit> into, int& count, const BoxHit& hit) {
    if (count == int(into.size())) {
        if (into.empty() || hit.distance >= into.back().distance) return;
    } else {
        ++count;
    }
    int at = count - 1;
    for (; at > 0 && into[at - 1].distance > hit.distance; --at) into[at] = into[at - 1];
    into[at] = hit;
}

}  // namespace

BoxHit BoxWorld::Ray(Vec3 from, Vec3 direction, float length, int layers, Triggers triggers) {
    BoxHit hit;
    RayAll(from, direction, length, {&hit, 1}, layers, triggers);
    return hit;
}

int BoxWorld::RayAll(Vec3 from, Vec3 direction, float length, std::span<BoxHit> into, int layers, Triggers triggers) {
    const float size = direction.Length();
    if (!IsNumber(from.x + from.y + from.z + size, "a ray") || size == 0 || std::isnan(length)) return 0;
    direction = direction / size;
    const BoxRows& all = BoxRows::Fresh();

    // First all bounds at once, a little generously: the loop has no branches, so that it runs on several boxes at a
    // time.
    const auto inverse = [](float way) { return 1 / (std::abs(way) < 1e-12f ? 1e-12f : way); };
    const float x = inverse(direction.x), y = inverse(direction.y), z = inverse(direction.z);
    const float *lowX = all.bounds[BoxRows::LowX].data(), *lowY = all.bounds[BoxRows::LowY].data(),
                *lowZ = all.bounds[BoxRows::LowZ].data();
    const float *highX = all.bounds[BoxRows::HighX].data(), *highY = all.bounds[BoxRows::HighY].data(),
                *highZ = all.bounds[BoxRows::HighZ].data();
    const size_t boxes = all.boxes.size();
    static auto& room = *new std::vector<float>;
    if (room.size() < boxes) room.resize(boxes * 2);
    float* __restrict found = room.data();
    for (size_t i = 0; i < boxes; ++i) {
        const float x1 = (lowX[i] - from.x) * x, x2 = (highX[i] - from.x) * x;
        const float y1 = (lowY[i] - from.y) * y, y2 = (highY[i] - from.y) * y;
        const float z1 = (lowZ[i] - from.z) * z, z2 = (highZ[i] - from.z) * z;
        const float in = std::max(std::max(std::min(x1, x2), std::min(y1, y2)), std::min(z1, z2));
        const float out = std::min(std::min(std::max(x1, x2), std::max(y1, y2)), std::max(z1, z2));
        found[i] = out - std::max(in, 0.f);
    }

    int count = 0;
    for (size_t i = 0; i < boxes; ++i) {
        if (!(found[i] >= 0) || !Fits(*all.boxes[i], layers, triggers)) continue;
        const float distance = all.shapes[i].Enter(from, direction);
        if (distance >= 0 && distance <= length)
            Insert(into, count, {all.boxes[i], from + direction * distance, distance});
    }
    return count;
}

int BoxWorld::Sphere(Vec3 middle, float radius, std::span<BoxHit> into, int layers, Triggers triggers) {
    if (!IsNumber(middle.x + middle.y + middle.z + radius, "a sphere")) return 0;
    const BoxRows& all = BoxRows::Fresh();
    int count = 0;
    for (size_t i = 0; i < all.boxes.size(); ++i) {
        if (middle.x + radius < all.bounds[BoxRows::LowX][i] || middle.x - radius > all.bounds[BoxRows::HighX][i])
            continue;
        if (middle.z + radius < all.bounds[BoxRows::LowZ][i] || middle.z - radius > all.bounds[BoxRows::HighZ][i])
            continue;
        if (!Fits(*all.boxes[i], layers, triggers)) continue;
        const Vec3 point = all.shapes[i].Nearest(middle);
        const float distance = Distance(point, middle);
        if (distance <= radius) Insert(into, count, {all.boxes[i], point, distance});
    }
    return count;
}

}  // namespace engine
