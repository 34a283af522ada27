// Ratios against a yardstick in the same run: a report beside the same JSON from a plain string builder.
#include <benchmark/benchmark.h>

#include "engine/base/Json.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/CacheDataUtility.h"
#include "sdk/host/HostPhone.h"
#include "sdk/managers/ReportManager.h"
#include "tests/Allocations.h"

using namespace ZephSDK;

namespace {

/// A report with 80 of its keys filled.
std::shared_ptr<NewReport::JsonProperties::game_complete> Report() {
    CLog::SetIsShowLog(false);  // as in a released app
    auto record = ReportManager::Instance().GetNewReportJsonData<NewReport::JsonProperties::game_complete>(true, true);
    int count = 0;
    for (const auto& field : record->Event.fields)
        if (++count <= 80)
            std::visit(
                [&](auto member) {
                    if constexpr (std::is_same_v<decltype(member), NewReport::JsonProperties::EventClass::Field::Text>)
                        (*record).*member = "value of a text";
                    else
                        (*record).*member = 12345;
                },
                field.member);
    return record;
}

void SendReport(benchmark::State& state) {
    const auto record = Report();
    for (auto _ : state) ReportManager::Instance().OnNewEvent(record);
}
BENCHMARK(SendReport);

void PlainStringBuilder(benchmark::State& state) {
    std::vector<std::tuple<std::string, std::string, int>> members;
    int count = 0;
    for (const auto& field : Report()->Event.fields)
        if (++count <= 80) members.emplace_back(field.name, field.member.index() == 0 ? "value of a text" : "", 12345);
    for (auto _ : state) {
        std::string json = "{";
        for (const auto& [name, text, number] : members) {
            json += '"';
            json += name;
            json += "\":";
            if (text.empty()) {
                json += std::to_string(number);
            } else {
                json += '"';
                json += text;
                json += '"';
            }
            json += ',';
        }
        json.back() = '}';
        benchmark::DoNotOptimize(json);
    }
}
BENCHMARK(PlainStringBuilder);

void ReadCachedData(benchmark::State& state) {
    CLog::SetIsShowLog(false);
    ZephSDKManager& sdk = ZephSDKManager::Instance();
    sdk.GetSDKOpenFunctionState(SDKOpenFunction::AdsVideo);
    const int64_t before = allocations;
    for (auto _ : state) {
        benchmark::DoNotOptimize(sdk.GetSDKOpenFunctionState(SDKOpenFunction::AdsVideo));
        benchmark::DoNotOptimize(CacheData::CacheDataUtility::SDKGlobalCacheData().lastGameName.data());
    }
    state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK(ReadCachedData);

}  // namespace
