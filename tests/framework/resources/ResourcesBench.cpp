// Loading many bundles in one frame, against opening the same files and decoding the same assets in a plain loop.
#include <benchmark/benchmark.h>

#include "tests/framework/resources/TestGame.h"

using namespace GameFramework;

namespace {

constexpr int bundles = 500, shared = 20;

void Fill(TestGame& game) {
    std::string text(20000, 'x');
    for (size_t i = 0; i < text.size(); i += 7) text[i] = static_cast<char>('a' + i % 26);
    for (int i = 0; i < shared; ++i)
        game.AddBytes("s" + std::to_string(i) + ".engine3d",
                      WriteBundle("s" + std::to_string(i), {{"shared.txt", AssetKind::Text, text}}));
    for (int i = 0; i < bundles; ++i) {
        const std::string name = "b" + std::to_string(i) + ".engine3d";
        game.AddBytes(name, WriteBundle(name, {{"main.txt", AssetKind::Text, text}}));
        game.manifest +=
            name + "|s" + std::to_string(i % shared) + ".engine3d|s" + std::to_string((i + 7) % shared) + ".engine3d\n";
    }
}

void PlainLoop(const TestGame& game) {
    std::vector<Bundle*> open;
    for (const std::string& line : Split(game.list, '\n', false)) {
        open.push_back(Bundle::Open(game.folder + Split(line, '|')[1]));
        benchmark::DoNotOptimize(open.back()->LoadAny(open.back()->AssetNames().front()));
    }
    for (Bundle* bundle : open) bundle->Close(true);
    FreeDestroyedObjects();
}

}  // namespace

static void Load500InOneFrame(benchmark::State& state) {
    CLog::SetIsShowLog(false);
    Log::SetEcho(false);
    TestGame game;
    Fill(game);
    if (!game.Start()) return state.SkipWithError("the modules didn't start");
    using Time = std::chrono::steady_clock;
    double plain = 0, loading = 0;
    for (auto _ : state) {
        const auto start = Time::now();
        PlainLoop(game);
        const auto middle = Time::now();
        int done = 0;
        for (int i = 0; i < bundles; ++i)
            ResLoadHelper::LoadAsset("b" + std::to_string(i),
                                     [&](Resources::ResourcesInfo* info) { done += info->mainObject() != nullptr; });
        while (done < bundles) game.Frame();
        loading += std::chrono::duration<double>(Time::now() - middle).count();
        plain += std::chrono::duration<double>(middle - start).count();
        game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
        FreeDestroyedObjects();
    }
    state.counters["ratio"] = loading / plain;
}
BENCHMARK(Load500InOneFrame)->Unit(benchmark::kMillisecond);

static void ReadListOf2000(benchmark::State& state) {
    std::string text = "5|label|x\n";
    for (int i = 0; i < 2000; ++i)
        text += "ui/mainmenu/window" + std::to_string(i) + ".prefab.engine3d|d41d8cd98f00b204" + std::to_string(i) +
                "|d41d8cd98f00b204e9800998ecf8427e|20480\n";
    for (auto _ : state) benchmark::DoNotOptimize(PatchManifest(text));
}
BENCHMARK(ReadListOf2000)->Unit(benchmark::kMicrosecond);
