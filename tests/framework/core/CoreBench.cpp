#include <benchmark/benchmark.h>

#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/pools/ObjectPoolManager.h"
#include "framework/core/time/TimeModule.h"
#include "framework/tools/CLog.h"
#include "tests/Allocations.h"

using namespace GameFramework;

namespace {

/// Adds the counter "allocations", for one round.
class AllocationCount {
public:
    explicit AllocationCount(benchmark::State& state) : state(state), before(allocations) {}
    ~AllocationCount() {
        state.counters["allocations"] =
            static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
    }

private:
    benchmark::State& state;
    int64_t before;
};

struct Receiver : Object {
    virtual void On(const Args&) { ++count; }
    int64_t count = 0;
};

// --- events, among as many names as a game uses: the send should cost at most twice the yardstick ---

const std::vector<std::string> names = [] {
    std::vector<std::string> names{GlobalEventType::NewGamePause};
    while (names.size() < 50) names.push_back("GF_SomeEvent" + std::to_string(names.size()));
    return names;
}();

void Yardstick_LookupAndVirtualCall(benchmark::State& state) {
    Receiver receiver;
    std::unordered_map<std::string, Receiver*> table;
    for (const std::string& name : names) table[name] = &receiver;
    const Args args;
    for (auto _ : state) {
        Receiver* found = table.find(names[0])->second;
        benchmark::DoNotOptimize(found);
        found->On(args);
    }
}
BENCHMARK(Yardstick_LookupAndVirtualCall);

void SendToOneListener(benchmark::State& state) {
    Receiver receiver;
    for (const std::string& name : names) MsgDispatcher::AddEventListener(name, Bind<&Receiver::On>(&receiver));
    const Args args;
    {
        AllocationCount count(state);
        for (auto _ : state) MsgDispatcher::SendMessage(names[0], args);
    }
    MsgDispatcher::ClearEvent();
}
BENCHMARK(SendToOneListener);

void SendToNobody(benchmark::State& state) {
    AllocationCount count(state);
    for (auto _ : state) MsgDispatcher::SendMessage(GlobalEventType::NewGamePause);
}
BENCHMARK(SendToNobody);

// --- one frame of 5,000 timers of all kinds, of which few are due, against looking at 5,000 times in a row ---

constexpr double mostTimersRatio = 2;

void StepOf5000Timers(benchmark::State& state) {
    CLog::SetIsShowLog(false);
    TimeModule time;
    time.Init({});
    int fired = 0;
    const auto call = [&fired](auto...) { ++fired; };
    for (int i = 0; i < 1000; ++i) {
        time.SetCountDown(1000 + i, call, call);
        time.AddLoopTimer(10.f + static_cast<float>(i), false, false, true, call);
        time.AddEngineTimer(1000 + static_cast<float>(i), true, call);
        time.AddEngineEverySecondTimer(false, call);
        time.SetEveryMinute(call);
    }
    Clock::I().Advance(1.f / 60);
    time.UpdateModule(1.f / 60, 1.f / 60);
    using Time = std::chrono::steady_clock;
    const std::vector<double> ends(5000, 1000);
    Time::duration plain{}, stepping{};
    AllocationCount count(state);
    for (auto _ : state) {
        const auto start = Time::now();
        for (const double& end : ends) {
            benchmark::DoNotOptimize(end);
            if (end < Clock::I().time) ++fired;
        }
        const auto middle = Time::now();
        time.UpdateModule(1.f / 60, 1.f / 60);
        plain += middle - start, stepping += Time::now() - middle;
    }
    const double ratio = double(stepping.count()) / double(plain.count());
    state.counters["ratio"] = ratio;
    if (state.iterations() > 1000 && ratio > mostTimersRatio)
        state.SkipWithError(Format("timers that aren't due cost more than they should: {0}", ratio).c_str());
}
BENCHMARK(StepOf5000Timers)->Unit(benchmark::kMicrosecond);

void StepOfIdleModules(benchmark::State& state) {
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<TimeModule>(), {});
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<ObjectPool::ObjectPoolManager>(), {});
    GameFrameEntry::Start();
    GameFrameEntry::Update(0.02f, 0.02f);
    {
        AllocationCount count(state);
        for (auto _ : state) GameFrameEntry::Update(0.02f, 0.02f);
    }
    GameFrameEntry::ResetStatics();
}
BENCHMARK(StepOfIdleModules);

// --- pools ---

struct Record : ObjectPool::ObjectBase {
    using ObjectBase::ObjectBase;
    void Release() override { DestroyNow(Target()); }
};

void SpawnAndUnspawnAmong100(benchmark::State& state) {
    CLog::SetIsShowLog(false);
    ObjectPool::ObjectPoolManager manager;
    auto* pool = manager.CreateSingleSpawnObjectPool<Record>();
    for (int i = 0; i < 100; ++i) pool->Register(New<Record>("item" + std::to_string(i), New<Receiver>()), false);
    for (auto _ : state) pool->Unspawn(pool->Spawn("item99"));
    manager.Shutdown();
    FreeDestroyedObjects();
}
BENCHMARK(SpawnAndUnspawnAmong100);

}  // namespace
