#include <benchmark/benchmark.h>

#include "engine/text/Font.h"
#include "engine/text/FontFace.h"

/// A window in Chinese brings some hundred letters that were never seen before.
static void NewChineseLetters(benchmark::State& state) {
    char32_t letter = 0x4E00;
    for (auto _ : state) {
        FontFace* face = Font::Default()->FaceFor(letter);
        benchmark::DoNotOptimize(face->GlyphOf(uint32_t(letter++ - 0x4E00 + 10000)));
        if (letter == 0x5400) state.SkipWithError("out of letters");
    }
}
BENCHMARK(NewChineseLetters)->Iterations(1000)->Unit(benchmark::kMicrosecond);
