#include <benchmark/benchmark.h>

#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "framework/tools/BigNumExtension.h"
#include "framework/tools/Json.h"
#include "framework/tools/XXTEAHelper.h"
#include "tests/framework/tools/PlainXxtea.h"
#include "tests/framework/tools/Ratio.h"

using namespace GameFramework::Tools;

namespace {

/// At most 1.3 times the published loop over the same words, copies and length word included.
void XxteaAgainstPlainLoop(benchmark::State& state) {
    std::string data(static_cast<size_t>(state.range(0)), 'x');
    std::vector<uint32_t> words(data.size() / 4 + 1, 5);
    const uint32_t key[4] = {1, 2, 3, 4};
    CompareTimes(
        state, [&] { benchmark::DoNotOptimize(XXTEAHelper::EncryptBytes(data, "a key of 16 byte")); },
        [&] { PlainXxtea(words.data(), static_cast<int>(words.size()), key); });
}
BENCHMARK(XxteaAgainstPlainLoop)->Arg(1000)->Arg(100000)->Arg(10000000)->Unit(benchmark::kMicrosecond);

struct Building {
    int id = 0, level = 0;
    std::string skin;
    bool built = false;
    std::vector<int> parts;
    FIELDS(id, level, skin, built, parts)
};

/// The framework's own JSON against the engine's, which parses with simdjson; a record of 200 KB.
void FrameworkJsonAgainstEngineJson(benchmark::State& state) {
    std::vector<Building> town(2600);
    for (int i = 0; i < 2600; ++i)
        town[static_cast<size_t>(i)] = {i, i % 7, "skin_" + std::to_string(i), true, {i, 2, 3}};
    const std::string own = Json::ToJson(town), standard = engine::ToJson(town);
    state.counters["KB"] = static_cast<double>(own.size()) / 1000;
    CompareTimes(
        state, [&] { benchmark::DoNotOptimize(Json::ToObject<std::vector<Building>>(own)); },
        [&] {
            std::vector<Building> read;
            FromJson(standard, read);
            benchmark::DoNotOptimize(read);
        });
}
BENCHMARK(FrameworkJsonAgainstEngineJson)->Unit(benchmark::kMicrosecond);

/// A label a frame: the text of a number of 100 digits.
void BigNumberText(benchmark::State& state) {
    BigNumExtension::SetBigNumSymbol({{3, "K"}, {6, "M"}});
    const BigInteger value = BigInteger::PowerOfTen(100) / 7;
    for (auto _ : state) benchmark::DoNotOptimize(BigNumExtension::BigToString(value));
}
BENCHMARK(BigNumberText);

}  // namespace
