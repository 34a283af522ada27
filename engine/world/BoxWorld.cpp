#include "engine/world/BoxWorld.h"

#include "engine/world/BoxShape.h"

namespace engine {

namespace {

enum Bound { LowX, LowY, LowZ, HighX, HighY, HighZ, BoundCount };

struct Pair {
    BoxCollider *one, *two;
    friend bool operator==(const Pair&, const Pair&) = default;
};

/// One row a box. Rays run over the bounds, which lie side by side, and look at a box itself only where those are hit.
struct State {
    std::vector<BoxCollider*> boxes;
    std::vector<BoxShape> shapes;
    std::array<std::vector<float>, BoundCount> bounds;
    std::vector<uint32_t> versions;  // of the placement that the row shows; 0 for none
    std::vector<uint8_t> stirred;    // since enters were told last
    std::vector<std::optional<Vec3>> stood;  // where it was then
    std::vector<float> found;        // room for questions
    uint64_t changes = 0;
    bool changed = false, anyStirred = false;
    std::vector<Pair> touching, begun;
    std::vector<std::pair<Ref<BoxCollider>, Ref<BoxCollider>>> told;
    bool complained = false;
};

State& All() {
    static auto& state = *new State;
    return state;
}

void Bind(State& all, size_t row, Vec3 low, Vec3 high) {
    const float numbers[] = {low.x, low.y, low.z, high.x, high.y, high.z};
    for (int i = 0; i < BoundCount; ++i) all.bounds[i][row] = numbers[i];
}

/// Questions to the world must be of numbers. A caller that asks in each frame is told once.
bool IsNumber(float sum, const char* what) {
    if (std::isfinite(sum)) return true;
    if (!std::exchange(All().complained, true)) Log::Warning(Format("Box world: {0} that isn't made of numbers hits nothing", what));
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

struct BoxWorld::Rows {
    static void Enter(BoxCollider& box) {
        State& all = All();
        box.place = int(all.boxes.size());
        all.boxes.push_back(&box);
        all.shapes.emplace_back();
        for (auto& bound : all.bounds) bound.push_back(0);
        all.versions.push_back(0);
        all.stirred.push_back(0);
        all.stood.emplace_back();
        all.found.push_back(0);
        all.changed = true;
    }

    static void Leave(BoxCollider& box) {
        State& all = All();
        const size_t row = box.place, last = all.boxes.size() - 1;
        all.boxes[row] = all.boxes[last];
        all.boxes[row]->place = int(row);
        box.place = -1;
        const auto close = [&](auto& column) { column[row] = column[last], column.pop_back(); };
        all.boxes.pop_back();
        close(all.shapes), close(all.versions), close(all.stirred), close(all.stood);
        for (auto& bound : all.bounds) close(bound);
        all.found.pop_back();
        std::erase_if(all.touching, [&](const Pair& pair) { return pair.one == &box || pair.two == &box; });
    }

    /// The box or its object has changed in a way that the placement doesn't tell.
    static void Touch(const BoxCollider& box) {
        if (box.place < 0) return;
        All().versions[box.place] = 0;
        All().changed = true;
    }

    /// Every question sees what was moved before it.
    static State& Refresh() {
        State& all = All();
        if (!all.changed && all.changes == Placement::Changes()) return all;
        for (size_t row = 0; row < all.boxes.size(); ++row) {
            const SceneObject& object = *all.boxes[row]->Owner();
            if (all.versions[row] == object.Version()) continue;
            all.versions[row] = object.Version();
            all.stirred[row] = all.anyStirred = true;
            Measure(all, row);
        }
        all.changed = false;
        all.changes = Placement::Changes();
        return all;
    }

    static void Measure(State& all, size_t row) {
        const BoxCollider& box = *all.boxes[row];
        if (const auto shape = BoxShape::Make(box.Owner()->ToWorld(), box.center, box.size)) {
            all.shapes[row] = *shape;
            return Bind(all, row, shape->middle - shape->Reach(), shape->middle + shape->Reach());
        }
        all.shapes[row] = {};
        constexpr float nowhere = std::numeric_limits<float>::max();
        Bind(all, row, Vec3(nowhere, nowhere, nowhere), Vec3(nowhere, nowhere, nowhere));
    }
};

void BoxCollider::SetBox(Vec3 to, Vec3 by) {
    center = to, size = by;
    const float volume = size.x * size.y * size.z, place = center.x + center.y + center.z;
    if (volume == 0 || !std::isfinite(volume + place))
        Log::Warning(Format("Box of {0}: size {1} {2} {3} at {4} {5} {6} has no volume, so nothing meets it",
                            Owner() ? Owner()->Path() : "an object", size.x, size.y, size.z, center.x, center.y, center.z));
    BoxWorld::Rows::Touch(*this);
}

void BoxCollider::SetTrigger(bool on) {
    if (std::exchange(trigger, on) != on) BoxWorld::Rows::Touch(*this);
}

void BoxCollider::OnEnabled() { BoxWorld::Rows::Enter(*this); }
void BoxCollider::OnDisabled() { BoxWorld::Rows::Leave(*this); }

BoxHit BoxWorld::Ray(Vec3 from, Vec3 direction, float length, int layers, Triggers triggers) {
    BoxHit hit;
    RayAll(from, direction, length, {&hit, 1}, layers, triggers);
    return hit;
}

int BoxWorld::RayAll(Vec3 from, Vec3 direction, float length, std::span<BoxHit> into, int layers, Triggers triggers) {
    const float size = direction.Length();
    if (!IsNumber(from.x + from.y + from.z + size + length, "a ray") || size == 0) return 0;
    direction = direction / size;
    State& all = Rows::Refresh();

    // First all bounds at once, a little generously: the loop has no branches, so that it runs on several boxes at a time.
    const auto inverse = [](float way) { return 1 / (std::abs(way) < 1e-12f ? 1e-12f : way); };
    const float x = inverse(direction.x), y = inverse(direction.y), z = inverse(direction.z);
    const float *lowX = all.bounds[LowX].data(), *lowY = all.bounds[LowY].data(), *lowZ = all.bounds[LowZ].data();
    const float *highX = all.bounds[HighX].data(), *highY = all.bounds[HighY].data(), *highZ = all.bounds[HighZ].data();
    float* __restrict found = all.found.data();
    const size_t boxes = all.boxes.size();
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
        if (distance >= 0 && distance <= length) Insert(into, count, {all.boxes[i], from + direction * distance, distance});
    }
    return count;
}

int BoxWorld::Sphere(Vec3 middle, float radius, std::span<BoxHit> into, int layers, Triggers triggers) {
    if (!IsNumber(middle.x + middle.y + middle.z + radius, "a sphere")) return 0;
    State& all = Rows::Refresh();
    int count = 0;
    for (size_t i = 0; i < all.boxes.size(); ++i) {
        if (middle.x + radius < all.bounds[LowX][i] || middle.x - radius > all.bounds[HighX][i]) continue;
        if (middle.z + radius < all.bounds[LowZ][i] || middle.z - radius > all.bounds[HighZ][i]) continue;
        if (!Fits(*all.boxes[i], layers, triggers)) continue;
        const Vec3 point = all.shapes[i].Nearest(middle);
        const float distance = Distance(point, middle);
        if (distance <= radius) Insert(into, count, {all.boxes[i], point, distance});
    }
    return count;
}

namespace {

void Tell(const Ref<BoxCollider>& box, const Ref<BoxCollider>& other) {
    for (size_t i = 0; box && other && i < box->Owner()->Components().size(); ++i) {
        Component* component = box->Owner()->Components()[i];
        auto* handler = component->Enabled() && !component->Gone() ? dynamic_cast<BoxEnterHandler*>(component) : nullptr;
        if (handler) Guarded("box enter", [&] { handler->OnBoxEnter(*other); });
    }
}

bool Touch(const State& all, size_t one, size_t two) {
    return (all.boxes[one]->Trigger() || all.boxes[two]->Trigger()) && all.shapes[one].Overlaps(all.shapes[two]);
}

/// How far the box has come since enters were told last. After a long frame it may have driven through a trigger.
Vec3 Travelled(State& all, size_t row) {
    constexpr float leap = 8;  // units: who goes further was put somewhere else
    const Vec3 now = all.shapes[row].middle, before = std::exchange(all.stood[row], now).value_or(now);
    return Distance(now, before) < leap ? now - before : Vec3();
}

/// Whether the box touches the other now or did so on its way.
bool Meets(const State& all, size_t one, Vec3 travelled, size_t two) {
    const float way[3] = {travelled.x, travelled.y, travelled.z};
    for (int i = 0; i < 3; ++i)
        if (all.bounds[i][one] - std::max(way[i], 0.f) > all.bounds[i + 3][two] ||
            all.bounds[i][two] > all.bounds[i + 3][one] - std::min(way[i], 0.f))
            return false;
    if (!all.boxes[one]->Trigger() && !all.boxes[two]->Trigger()) return false;
    BoxShape box = all.shapes[one];
    const float thinnest = std::min({box.half[0], box.half[1], box.half[2]});
    const int steps = thinnest > 0 ? std::min(int(travelled.Length() / thinnest), 50) : 0;
    bool meets = box.Overlaps(all.shapes[two]);
    for (int i = 1; i <= steps && !meets; ++i) {
        box.middle = all.shapes[one].middle - travelled * (float(i) / float(steps + 1));
        meets = box.Overlaps(all.shapes[two]);
    }
    return meets;
}

}  // namespace

void BoxWorld::StepEnters() {
    State& all = Rows::Refresh();
    if (!std::exchange(all.anyStirred, false)) return;
    all.begun.clear();
    const auto known = [](const std::vector<Pair>& pairs, const Pair& pair) { return std::find(pairs.begin(), pairs.end(), pair) != pairs.end(); };
    for (size_t one = 0; one < all.boxes.size(); ++one) {
        if (!all.stirred[one]) continue;
        const Vec3 travelled = Travelled(all, one);
        for (size_t two = 0; two < all.boxes.size(); ++two) {
            if (one == two || !Meets(all, one, travelled, two)) continue;
            Pair pair{all.boxes[one], all.boxes[two]};
            if (pair.one->Id() > pair.two->Id()) std::swap(pair.one, pair.two);
            if (!known(all.touching, pair) && !known(all.begun, pair)) all.begun.push_back(pair);
        }
    }
    std::erase_if(all.touching, [&](const Pair& pair) {
        const size_t one = pair.one->place, two = pair.two->place;
        return (all.stirred[one] || all.stirred[two]) && !Touch(all, one, two);
    });
    std::fill(all.stirred.begin(), all.stirred.end(), 0);
    if (all.begun.empty()) return;
    for (const Pair& pair : all.begun)
        if (Touch(all, pair.one->place, pair.two->place)) all.touching.push_back(pair);
    // What is told may move, switch off and destroy boxes.
    auto told = std::exchange(all.told, {});
    for (const Pair& pair : all.begun) told.emplace_back(pair.one, pair.two);
    for (const auto& [one, two] : told) {
        Tell(one, two);
        Tell(two, one);
    }
    told.clear();
    all.told = std::move(told);
}

}  // namespace engine
