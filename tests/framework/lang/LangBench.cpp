#include <simdjson.h>

#include "framework/data/lang/LangModule.h"
#include "tests/framework/lang/Tables.h"
#include "tests/framework/tools/Ratio.h"

using namespace GameFramework;

/// The first text lookup of a game reads 5,000 rows of 26 columns; against a bare simdjson pass over the same bytes.
static void FirstText(benchmark::State& state) {
    Log::SetEcho(false);
    std::vector<LangData> rows(5000);
    for (size_t i = 0; i < rows.size(); ++i)
        VisitFields(rows[i], [&](std::string_view name, std::string& text) {
            text = std::string(name) + "_" + std::to_string(i);
        });
    const std::string json = ToJson(rows);
    const Tables tables({{"LanguageConfig", json}});
    CompareTimes(
        state,
        [&] {
            LangModule lang;
            lang.Init({});
            if (lang.Get("id_4999", ELangType::KO) != "ko_4999") state.SkipWithError("a row is missing");
        },
        [&] {
            simdjson::dom::parser parser;
            benchmark::DoNotOptimize(parser.parse(json).error());
        });
}
BENCHMARK(FirstText)->Unit(benchmark::kMillisecond);
