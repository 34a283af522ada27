#include <benchmark/benchmark.h>

#include "engine/scene/Scenes.h"
#include "engine/world/BoxShape.h"
#include "engine/world/BoxWorld.h"

namespace {

constexpr int boxes = 300, moving = 60, rays = 500;

struct Board {
    std::vector<SceneObject*> objects;
    std::vector<BoxShape> plain;
    Board() {
        for (int i = 0; i < boxes; ++i) {
            SceneObject* object = objects.emplace_back(SceneObject::Make("box"));
            object->SetPosition(At(i, 0));
            object->Add<BoxCollider>();
            plain.push_back(*BoxShape::Make(object->ToWorld(), {}, Vec3::One()));
        }
    }
    ~Board() {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    static Vec3 At(int box, int frame) {
        return {float(box % 20) * 2, 0, float(box / 20) * 2 + float(frame % 10) * 0.1f};
    }
    static Vec3 From(int ray) { return {float(ray % 39), 0, -1}; }
    static Vec3 Direction(int ray) { return Vec3(0.02f * float(ray % 5), 0, 1).Normalized(); }
};

/// Cars that move and look ahead in turn, as in a frame of a game.
void MovingCarsLookAhead(benchmark::State& state) {
    Board board;
    int frame = 0, hits = 0;
    for (auto _ : state) {
        ++frame;
        for (int ray = 0; ray < rays; ++ray) {
            if (ray < moving) board.objects[ray * 5]->SetPosition(Board::At(ray * 5, frame));
            hits += bool(BoxWorld::Ray(Board::From(ray), Board::Direction(ray)));
        }
        BoxWorld::StepEnters();
    }
    benchmark::DoNotOptimize(hits);
}
BENCHMARK(MovingCarsLookAhead)->Unit(benchmark::kMicrosecond);

/// The yardstick: the same boxes in an array, asked one after the other. The world may take 3 times as long.
void PlainLoopOverAnArray(benchmark::State& state) {
    Board board;
    int frame = 0, hits = 0;
    for (auto _ : state) {
        ++frame;
        for (int ray = 0; ray < rays; ++ray) {
            if (ray < moving) board.plain[ray * 5].middle = Board::At(ray * 5, frame);
            float nearest = BoxWorld::Endless;
            for (const BoxShape& box : board.plain) {
                const float distance = box.Enter(Board::From(ray), Board::Direction(ray));
                if (distance >= 0 && distance < nearest) nearest = distance;
            }
            hits += nearest < BoxWorld::Endless;
        }
    }
    benchmark::DoNotOptimize(hits);
}
BENCHMARK(PlainLoopOverAnArray)->Unit(benchmark::kMicrosecond);

/// The same with upright boxes only, which a game could write by hand: six numbers a box and no turning.
void PlainLoopOverUprightBoxes(benchmark::State& state) {
    struct Upright {
        Vec3 low, high;
    };
    std::vector<Upright> plain;
    for (int i = 0; i < boxes; ++i)
        plain.push_back({Board::At(i, 0) - Vec3(0.5f, 0.5f, 0.5f), Board::At(i, 0) + Vec3(0.5f, 0.5f, 0.5f)});
    int frame = 0, hits = 0;
    for (auto _ : state) {
        ++frame;
        for (int ray = 0; ray < rays; ++ray) {
            if (ray < moving) {
                const Vec3 at = Board::At(ray * 5, frame);
                plain[ray * 5] = {at - Vec3(0.5f, 0.5f, 0.5f), at + Vec3(0.5f, 0.5f, 0.5f)};
            }
            const Vec3 from = Board::From(ray), way = Board::Direction(ray);
            const Vec3 inverse(1 / way.x, 1 / way.y, 1 / way.z);
            float nearest = BoxWorld::Endless;
            for (const Upright& box : plain) {
                const float x1 = (box.low.x - from.x) * inverse.x, x2 = (box.high.x - from.x) * inverse.x;
                const float y1 = (box.low.y - from.y) * inverse.y, y2 = (box.high.y - from.y) * inverse.y;
                const float z1 = (box.low.z - from.z) * inverse.z, z2 = (box.high.z - from.z) * inverse.z;
                const float in = std::max({std::min(x1, x2), std::min(y1, y2), std::min(z1, z2)});
                const float out = std::min({std::max(x1, x2), std::max(y1, y2), std::max(z1, z2)});
                if (in >= 0 && in < out && in < nearest) nearest = in;
            }
            hits += nearest < BoxWorld::Endless;
        }
    }
    benchmark::DoNotOptimize(hits);
}
BENCHMARK(PlainLoopOverUprightBoxes)->Unit(benchmark::kMicrosecond);

}  // namespace
