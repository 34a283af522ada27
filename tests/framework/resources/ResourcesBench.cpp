// Loading many bundles in one frame, against reading the same files and unpacking their bytes.
#include <benchmark/benchmark.h>

#include "engine/assets/BundleFormat.h"
#include "engine/device/Files.h"
#include "tests/framework/resources/TestGame.h"

using namespace GameFramework;

namespace {

constexpr int bundles = 500, shared = 20;
constexpr double mostLoadingRatio = 2.8;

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
    for (const std::string& line : Split(game.list, '\n', false)) {
        const std::string bytes = *Files::Read(game.folder + Split(line, '|')[1]);
        const size_t head = BundleDirectorySize(std::string_view(bytes).substr(0, bundleHeadSize));
        for (const BundleEntry& entry :
             ReadBundleDirectory(std::string_view(bytes).substr(bundleHeadSize, head), bytes.size()).entries)
            benchmark::DoNotOptimize(UnpackEntry(entry, bytes.substr(entry.offset, entry.stored)));
    }
}

}  // namespace

static void Load500InOneFrame(benchmark::State& state) {
    CLog::SetIsShowLog(false);
    Log::SetEcho(false);
    TestGame game;
    Fill(game);
    if (!game.Start()) return state.SkipWithError("the modules didn't start");
    using Time = std::chrono::steady_clock;
    double plain = 1, loading = 1;  // the best of all, as the machine may be busy
    for (auto _ : state) {
        const auto start = Time::now();
        PlainLoop(game);
        const auto middle = Time::now();
        int done = 0;
        for (int i = 0; i < bundles; ++i)
            ResLoadHelper::LoadAsset("b" + std::to_string(i),
                                     [&](Resources::ResourcesInfo* info) { done += info->mainObject() != nullptr; });
        while (done < bundles) game.Frame();
        loading = std::min(loading, std::chrono::duration<double>(Time::now() - middle).count());
        plain = std::min(plain, std::chrono::duration<double>(middle - start).count());
        game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
        FreeDestroyedObjects();
    }
    state.counters["ratio"] = loading / plain;
    if (state.iterations() > 10 && loading > plain * mostLoadingRatio)
        state.SkipWithError(Format("the loader costs more than it should: {0}", loading / plain).c_str());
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
