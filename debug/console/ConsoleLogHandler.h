#pragma once
#include "debug/console/MultiKeyDictionary.h"
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger {

/// What the console keeps of a log line.
struct LogRecords {
    enum class LogType : int { Error, Assert, Warning, Log, Exception, CustomError };
    using Shared = std::shared_ptr<const std::string>;  // equal texts are kept once

    struct Log {
        int count = 1;  // how often it came; counted by the first of its kind
        LogType logType = LogType::Log;
        Shared condition, stacktrace;
        Shared conditionWithOutClogTime;  // null until a row wanted it
        int sampleId = -1;
        int place = -1;  // in the list that is shown
    };
    using LogPtr = std::shared_ptr<Log>;

    /// How the app was when the line was filed.
    struct Sample {
        float time = 0;  // seconds since the start
        uint8_t loadedScene = 0;
        float memory = 0, fps = 0;
        std::string fpsText;
        static constexpr int64_t MemSize = 13;
        std::string GetSceneName() const;
    };
};

/// The one store of log lines. They come from any thread; each step of the log window files a part of those that wait,
/// so that no storm of lines halts a frame.
class ConsoleLogHandler : public LogRecords {
public:
    struct Change {
        size_t index;  // in `currentLog`
        bool isNew;    // or only counted up
        LogPtr log;
    };

    ConsoleLogHandler();

    // --- from any thread ---
    void CaptureLogThread(std::string_view condition, std::string_view stacktrace, LogType type);

    // --- on the main thread ---
    void OnUpdate();
    /// The lines that pass the filters, anew.
    void calculateCurrentLog();
    int GetSelectLogIndex() const;  // -1 where it isn't shown
    void AddLogMemUsage(const Shared& text);
    void clear();
    void SaveSetting() const;
    /// Writes all lines into a file and gives them as text. The path, empty where the file could not be written.
    std::string SaveLogsToDevice(std::string& text) const;
    bool HasErrors();
    float TotalMemUsage() const;  // MB
    size_t Waiting() const;
    Event<> EventOnClear;

    bool collapse = false, clearOnNewSceneLoaded = false, showTime = false, showScene = false, showFps = false,
         showMemory = false, showGraph = false, showClogTime = true;
    bool showLog = true, showWarning = true, showError = true, showCustomError = true;
    std::string filterText;

    std::string currentScene;
    static inline std::vector<std::string> scenes;  // those that came with the app, as far as they were seen
    float fps = 0, gcTotalMemory = 0;
    std::string fpsText;
    uint8_t sceneNow = 0;
    LogPtr selectedLog;
    struct Counts {
        int logs = 0, warnings = 0, errors = 0, customErrors = 0;
        int& Of(LogType type);
    };
    Counts numOfLogs, numOfCollapsedLogs;

    // They grow without moving, which would halt a frame.
    std::deque<Sample> samples;
    std::deque<LogPtr> logs, collapsedLogs, currentLog;
    std::vector<Change> changeList;  // of `currentLog`, in this step

    static constexpr int maxSize = 20;         // MB
    static constexpr size_t MostAStep = 1500;  // lines that one step files

private:
    struct Switch {
        const char* key;
        bool ConsoleLogHandler::*field;
        bool otherwise;
    };
    static const Switch switches[];

    bool IsOverLimit() const { return usedBytes + sampleBytes > int64_t(maxSize) << 20; }
    static void TellLimit();
    bool TakeClear();
    void EmptyStores();
    bool AddLog(const LogPtr& log);
    int64_t Intern(Shared& text);
    int AddSample();
    bool Passes(const Log& log, std::string_view lowerFilter) const;
    void Show(const LogPtr& log);

    mutable std::mutex queue;  // guards the four below
    std::deque<LogPtr> threadedLogs;
    int numOfWaitAddError = 0;
    bool clearWanted = false;  // the limit was reached on another thread
    std::atomic<int64_t> usedBytes = 0, sampleBytes = 0;

    MultiKeyDictionary<const std::string*, const std::string*, LogPtr> logsDic;  // the first of each kind
    std::unordered_map<std::string_view, Shared> cachedString;
};

}  // namespace CommonGameModule::Debugger
