// Downloads against plain libcurl, and what many requests at once cost a frame.
#include <benchmark/benchmark.h>
#include <curl/curl.h>

#include <filesystem>

#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "framework/net/download/DownloadManager.h"
#include "framework/net/webrequest/WebRequestManager.h"
#include "framework/tools/CLog.h"
#include "tests/gameserver/GameServer.h"

using namespace GameFramework;

namespace {

using Time = std::chrono::steady_clock;
double SecondsSince(Time::time_point start) { return std::chrono::duration<double>(Time::now() - start).count(); }

constexpr double leastSpeed = 0.8;      // of what libcurl alone reaches
constexpr double mostMegabytes = 32;    // that the app grows by while a file comes
constexpr double mostMilliseconds = 1;  // that a frame gets longer by 1,000 new requests

struct Quiet {
    Quiet() {
        CLog::SetIsShowLog(false);
        engine::Log::SetEcho(false);
        std::filesystem::create_directories(folder);
    }
    ~Quiet() {
        Scenes::Clear();
        engine::WebRequest::Shutdown();
        std::filesystem::remove_all(folder);
    }
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("net-bench-" + Device::NewGuid());
};

/// Megabytes of memory: now, or the most since the last reset.
double Memory(const char* which) {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (StartsWith(line, which))
            return ParseDouble(Trim(Replace(line.substr(line.find(':') + 1), "kB", ""))).value_or(0) / 1024;
    return 0;
}

double PlainDownload(const std::string& address, const std::string& path) {
    const auto start = Time::now();
    FILE* file = fopen(path.c_str(), "wb");
    CURL* handle = curl_easy_init();
    curl_easy_setopt(handle, CURLOPT_URL, address.c_str());
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, file);
    const CURLcode result = curl_easy_perform(handle);
    curl_easy_cleanup(handle);
    fclose(file);
    return result == CURLE_OK ? SecondsSince(start) : 1e9;
}

}  // namespace

static void Download200MB(benchmark::State& state) {
    Quiet quiet;
    GameServer server;
    constexpr size_t size = 200 << 20;
    server.PutFile("/file", std::string(size, 'x'));
    const std::string address = server.Address() + "/file", path = quiet.folder / "file";
    auto& downloads = Download::DownloadManager::Instance();
    bool done = false;
    downloads.DownloadSuccess.Add([&](const Download::DownloadSuccessEventArgs&) { done = true; });

    double plain = 1e9, ours = 1e9, grown = 0;  // the best of all, as the machine may be busy
    for (auto _ : state) {
        plain = std::min(plain, PlainDownload(address, path));
        std::filesystem::remove(path);
        std::ofstream("/proc/self/clear_refs") << 5;
        const double before = Memory("VmRSS");
        done = false;
        const auto start = Time::now();
        downloads.AddDownload(path, address);
        for (auto last = start; !done && SecondsSince(start) < 60;)
            FrameLoop::Step(float(SecondsSince(std::exchange(last, Time::now()))));
        ours = std::min(ours, SecondsSince(start));
        grown = std::max(grown, Memory("VmHWM") - before);
        if (!done || std::filesystem::file_size(path) != size) return state.SkipWithError("the file didn't come");
    }
    state.counters["libcurl MB/s"] = 200 / plain;
    state.counters["MB/s"] = 200 / ours;
    state.counters["ratio"] = plain / ours;
    state.counters["grown MB"] = grown;
    if (plain / ours < leastSpeed) state.SkipWithError("slower than it should be");
    if (grown > mostMegabytes) state.SkipWithError("it keeps what it downloads in memory");
}
BENCHMARK(Download200MB)->Iterations(5)->Unit(benchmark::kMillisecond);

static void Queue1000Requests(benchmark::State& state) {
    Quiet quiet;
    GameServer server;
    server.PutFile("/small", "{}");
    auto& requests = GameFramework::WebRequest::WebRequestManager::Instance();
    requests.SetRequestHeader("token", "0123456789abcdef", server.Address());
    const std::string address = server.Address() + "/small";
    const auto frame = [] {
        const auto start = Time::now();
        FrameLoop::Step(1.f / 60);
        return SecondsSince(start) * 1000;
    };
    double calm = 1e9, asking = 1e9, later = 1e9;  // milliseconds
    for (auto _ : state) {
        int answered = 0;
        for (int i = 0; i < 20; ++i) calm = std::min(calm, frame());
        const auto start = Time::now();
        for (int i = 0; i < 1000; ++i)
            requests.AddWebRequest(address, [&](int event, GameFrameworkEventArgs*) { answered += event != 0; },
                                   {.postData = R"({"keys":["a","b"]})", .userData = i});
        const double queued = SecondsSince(start) * 1000;
        asking = std::min(asking, queued + frame());
        double longest = 0;
        for (int i = 0; i < 100; ++i) {
            longest = std::max(longest, frame());
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        later = std::min(later, longest);
        requests.RemoveAllWebRequests();
        frame();
    }
    state.counters["calm ms"] = calm;
    state.counters["asking ms"] = asking;
    state.counters["later ms"] = later;
    if (std::max(asking, later) - calm > mostMilliseconds) state.SkipWithError("a frame waits for the requests");
}
BENCHMARK(Queue1000Requests)->Iterations(20)->Unit(benchmark::kMillisecond);
