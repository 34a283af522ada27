#include <benchmark/benchmark.h>
#include <simdjson.h>
#include <unistd.h>

#include <filesystem>

#include "engine/assets/BundleFormat.h"
#include "engine/device/Device.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GamePath.h"
#include "framework/data/ConfigRead.h"
#include "framework/data/DataManagerPool.h"
#include "framework/resources/ResourcesInfo.h"
#include "tests/framework/tools/Ratio.h"

using namespace GameFramework;

namespace {

struct LanguageRow : BaseConfig {
    std::string id, ZH_CN, ZH_TW, EN, JA, KO, RU, SP, Fr, Po, Ge, AR, It, Ma, Vi, In, Th, PL, Tr, Sv, Ro, Nl, Nb, Fi,
        Hu, Cs;
    FIELDS(id, ZH_CN, ZH_TW, EN, JA, KO, RU, SP, Fr, Po, Ge, AR, It, Ma, Vi, In, Th, PL, Tr, Sv, Ro, Nl, Nb, Fi, Hu, Cs)
};

/// 5,000 rows of 26 texts each, filed by key, against a bare simdjson pass over the same bytes. Both begin with cold
/// memory, as a game reads a table once. (The language table itself keeps its texts in the document.)
void TableOfTexts(benchmark::State& state) {
    UnSerialization<LanguageRow> table;
    for (int i = 0; i < 5000; ++i) {
        LanguageRow row;
        VisitFields(
            row, [&](std::string_view name, std::string& text) { text = std::string(name) + "_" + std::to_string(i); });
        table.Add(row);
    }
    const std::string json = ToJson(table);
    Bundle* bundle = Bundle::Open("data/config",
                                  WriteBundle("data/config", {{"data/config/languagerow.txt", AssetKind::Text, json}}));
    Resources::ResourcesInfo info;
    info.SetBundle(bundle);
    ConfigRead::configRes = &info;
    state.counters["MB"] = static_cast<double>(json.size()) / 1e6;
    CompareTimes(
        state,
        [&] {
            OrderedMap<std::string, LanguageRow> rows;
            ConfigRead::readConfigByEngineJson(rows);
            if (rows.Count() != 5000) state.SkipWithError("rows are missing");
        },
        [&] {
            simdjson::dom::parser parser;
            benchmark::DoNotOptimize(parser.parse(json).error());
        });
    ConfigRead::Reset();
    bundle->Close(true);
}
BENCHMARK(TableOfTexts)->Unit(benchmark::kMillisecond);

struct Bag {
    std::vector<int> items;
    std::vector<std::string> names;
    FIELDS(items, names)
};
template <int N>
class BagMgr : public RecordManager<Bag> {
    std::string DataKey() const override { return "Bag" + std::to_string(N); }
};
template <int... N>
void AddBags(std::integer_sequence<int, N...>) {
    (DataManagerPool::AddModel(New<BagMgr<N>>()), ...);
}

/// 50 records of 20 KB: unchanged ones must touch no file and take less than 10 ms. For changed ones "ratio" says how
/// the pool's one flush compares with records that are saved one by one.
void SaveRecords(benchmark::State& state) {
    const bool changed = state.range(0);
    Log::SetEcho(false);
    const std::string root = "/tmp/databench" + std::to_string(getpid()) + "/";
    Device::SetFolders(root, Device::ContentFolder());
    GamePath::Drop();
    AppSetting::SetMineGameName("toy");
    GamePath::Instance().FindMineGamePath();
    DataManagerPool::autoRegister = false;
    DataManagerPool::OnInit();
    const auto bags = std::make_integer_sequence<int, 50>();
    AddBags(bags);
    int round = 0;
    const auto change = [&]<int... N>(std::integer_sequence<int, N...>) {
        ++round;
        const auto fill = [&](Bag& bag) {
            bag.items.assign(2000, round);
            bag.names.assign(700, "an item's name");
        };
        (fill(DataManagerPool::GetModel<BagMgr<N>>()->data), ...);
    };
    change(bags);
    DataManagerPool::SaveData();
    const auto file = root + "LocalFile/toy/Bag7.txt";
    state.counters["KB"] = static_cast<double>(std::filesystem::file_size(file)) / 1000;
    const auto written = std::filesystem::last_write_time(file);
    if (changed) {
        const auto saveEach = [&]<int... N>(std::integer_sequence<int, N...>) {
            (DataManagerPool::GetModel<BagMgr<N>>()->OnSave(), ...);
        };
        CompareTimes(
            state, [&] { change(bags), DataManagerPool::SaveData(); }, [&] { change(bags), saveEach(bags); });
    } else {
        for (auto _ : state) DataManagerPool::SaveData();
    }
    if (!changed && std::filesystem::last_write_time(file) != written)
        state.SkipWithError("an unchanged record was written");
    DataManagerPool::ResetStatics();
    std::filesystem::remove_all(root);
}
BENCHMARK(SaveRecords)->ArgName("changed")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
