#include "engine/world/BoxRows.h"
#include "engine/world/BoxWorld.h"

namespace engine {

namespace {

struct Pair {
    BoxCollider *one, *two;
    friend bool operator==(const Pair&, const Pair&) = default;
};

struct Touches {
    std::vector<Pair> touching, begun;
    std::vector<std::pair<Ref<BoxCollider>, Ref<BoxCollider>>> told;  // kept for their memory
};

Touches& All() {
    static auto& touches = *new Touches;
    return touches;
}

void Tell(const Ref<BoxCollider>& box, const Ref<BoxCollider>& other) {
    for (size_t i = 0; box && other && i < box->Owner()->Components().size(); ++i) {
        Component* component = box->Owner()->Components()[i];
        auto* handler =
            component->Enabled() && !component->Gone() ? dynamic_cast<BoxEnterHandler*>(component) : nullptr;
        if (handler) Guarded("box enter", [&] { handler->OnBoxEnter(*other); });
    }
}

bool Touch(const BoxRows& all, size_t one, size_t two) {
    return (all.boxes[one]->Trigger() || all.boxes[two]->Trigger()) && all.shapes[one].Overlaps(all.shapes[two]);
}

/// How far the box has come since enters were told last. After a long frame it may have driven through a trigger.
Vec3 Travelled(BoxRows& all, size_t row) {
    constexpr float leap = 8;  // units: who goes further was put somewhere else
    const Vec3 now = all.shapes[row].middle, before = std::exchange(all.stood[row], now).value_or(now);
    return Distance(now, before) < leap ? now - before : Vec3();
}

/// Whether the box touches the other now or did so on its way.
bool Meets(const BoxRows& all, size_t one, Vec3 travelled, size_t two) {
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

void BoxWorld::Part(const BoxCollider& box) {
    std::erase_if(All().touching, [&](const Pair& pair) { return pair.one == &box || pair.two == &box; });
}

void BoxWorld::StepEnters() {
    BoxRows& all = BoxRows::Fresh();
    Touches& touches = All();
    if (!std::exchange(all.anyStirred, false)) return;
    touches.begun.clear();
    const auto known = [](const std::vector<Pair>& pairs, const Pair& pair) {
        return std::find(pairs.begin(), pairs.end(), pair) != pairs.end();
    };
    for (size_t one = 0; one < all.boxes.size(); ++one) {
        if (!all.stirred[one]) continue;
        const Vec3 travelled = Travelled(all, one);
        for (size_t two = 0; two < all.boxes.size(); ++two) {
            if (one == two || !Meets(all, one, travelled, two)) continue;
            Pair pair{all.boxes[one], all.boxes[two]};
            if (pair.one->Id() > pair.two->Id()) std::swap(pair.one, pair.two);
            if (!known(touches.touching, pair) && !known(touches.begun, pair)) touches.begun.push_back(pair);
        }
    }
    std::erase_if(touches.touching, [&](const Pair& pair) {
        const size_t one = BoxRows::RowOf(*pair.one), two = BoxRows::RowOf(*pair.two);
        return (all.stirred[one] || all.stirred[two]) && !Touch(all, one, two);
    });
    std::fill(all.stirred.begin(), all.stirred.end(), 0);
    if (touches.begun.empty()) return;
    for (const Pair& pair : touches.begun)
        if (Touch(all, BoxRows::RowOf(*pair.one), BoxRows::RowOf(*pair.two))) touches.touching.push_back(pair);
    // What is told may move, switch off and destroy boxes.
    auto told = std::exchange(touches.told, {});
    for (const Pair& pair : touches.begun) told.emplace_back(pair.one, pair.two);
    for (const auto& [one, two] : told) {
        Tell(one, two);
        Tell(two, one);
    }
    told.clear();
    touches.told = std::move(told);
}

void BoxWorld::MoveInParts(float seconds, float longest, const std::function<void(float part)>& move) {
    const int parts = std::max(1, static_cast<int>(std::ceil(seconds / longest)));
    for (int i = 0; i < parts; ++i) {
        if (i > 0) StepEnters();  // those of the last part are the frame loop's
        move(seconds / static_cast<float>(parts));
    }
}

}  // namespace engine
