/*
 * Times the path search on the road mesh with eight lanes: whole ways through the scene component,
 * the bare search on the same faces, and the scan that builds the graph. Both searches use the
 * same start and end pairs, so their times can be compared directly.
 */
#include <benchmark/benchmark.h>

#include "engine/paths/PathGraph.h"
#include "engine/paths/PathSearch.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/paths/Roads.h"

namespace {

constexpr int ways = 1000;
// As 7 and 33 share no factor, 33 calls in a row start on 33 different square centres, x from
// -16.5 to 15.5.
Vec3 From(int i) { return {float(i * 7 % 33) - 16.5f, 0, -41.5f}; }
// Takes the lanes in turn and ends in a lane's last square: i = 9 gives lane 1, so x is -6.5.
Vec3 To(int i) { return {float(i % 8 * 3) - 9.5f, 0, 5.5f}; }

/// From all over a ring road into eight lanes.
void ThousandWays(benchmark::State& state) {
    Roads roads;
    roads.WithEightLanes();
    auto* graph = SceneObject::Make("paths")->Add<PathGraph>();
    graph->Scan(*roads.mesh);
    std::vector<Vec3> corners;
    for (auto _ : state)
        for (int i = 0; i < ways; ++i) graph->Find(From(i), To(i), corners);
    Scenes::Clear();
    FreeDestroyedObjects();
}
BENCHMARK(ThousandWays)->Unit(benchmark::kMillisecond);

/// The yardstick: only the library's search. A whole way may take twice as long.
void ThousandSearchesOfTheLibrary(benchmark::State& state) {
    Roads roads;
    roads.WithEightLanes();
    const PathFaces faces = PathFaces::Of(*roads.mesh, {});
    const PathSearch search(faces);
    for (auto _ : state)
        for (int i = 0; i < ways; ++i)
            benchmark::DoNotOptimize(
                search.Way(search.Nearest({From(i).x, From(i).z}), search.Nearest({To(i).x, To(i).z})));
}
BENCHMARK(ThousandSearchesOfTheLibrary)->Unit(benchmark::kMillisecond);

void Scan(benchmark::State& state) {
    Roads roads;
    roads.WithEightLanes();
    auto* graph = SceneObject::Make("paths")->Add<PathGraph>();
    // From the second round on, this measures scanning again into a graph that already holds
    // ground.
    for (auto _ : state) graph->Scan(*roads.mesh);
    Scenes::Clear();
    FreeDestroyedObjects();
}
BENCHMARK(Scan)->Unit(benchmark::kMillisecond);

}  // namespace
