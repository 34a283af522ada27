#include "debug/console/ConsoleLogHandler.h"

#include "debug/console/LogMask.h"
#include "debug/core/AppScenes.h"
#include "debug/core/StringTools.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"

using CommonGameModule::Debugger::UGUI::StringTools;

namespace CommonGameModule::Debugger {

namespace {

constexpr uint8_t notBuiltIn = 255;  // -1 in a byte
constexpr const char* keyFilter = "Reporter_filterText";

/// As it is counted against the limit.
int64_t BytesOf(const LogRecords::Shared& text) {
    return text ? 2 * static_cast<int64_t>(StringTools::Characters(*text)) : 0;
}

int64_t GetMemoryUsage(const LogRecords::Log& log) {
    return 12 + BytesOf(log.condition) + BytesOf(log.stacktrace) + BytesOf(log.conditionWithOutClogTime);
}

bool IsErrorLike(LogRecords::LogType type) {
    return type != LogRecords::LogType::Warning && type != LogRecords::LogType::Log;
}

/// `part` in lower case.
bool ContainsNoCase(std::string_view text, std::string_view part) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return std::search(text.begin(), text.end(), part.begin(), part.end(),
                       [&](char a, char b) { return lower(a) == b; }) != text.end();
}

}  // namespace

std::string LogRecords::Sample::GetSceneName() const {
    const auto& names = ConsoleLogHandler::scenes;
    if (loadedScene == notBuiltIn) return "AssetBundleScene";
    return loadedScene < names.size() ? names[loadedScene] : "";
}

int& ConsoleLogHandler::Counts::Of(LogType type) {
    return type == LogType::Log           ? logs
           : type == LogType::Warning     ? warnings
           : type == LogType::CustomError ? customErrors
                                          : errors;
}

// --- settings ---

const ConsoleLogHandler::Switch ConsoleLogHandler::switches[] = {
    {"Reporter_collapse", &ConsoleLogHandler::collapse, false},
    {"Reporter_clearOnNewSceneLoaded", &ConsoleLogHandler::clearOnNewSceneLoaded, false},
    {"Reporter_showTime", &ConsoleLogHandler::showTime, false},
    {"Reporter_showScene", &ConsoleLogHandler::showScene, false},
    {"Reporter_showMemory", &ConsoleLogHandler::showMemory, false},
    {"Reporter_showFps", &ConsoleLogHandler::showFps, false},
    {"Reporter_showGraph", &ConsoleLogHandler::showGraph, false},
    {"Reporter_showClogTime", &ConsoleLogHandler::showClogTime, true},
    {"Reporter_showLog", &ConsoleLogHandler::showLog, true},
    {"Reporter_showWarning", &ConsoleLogHandler::showWarning, true},
    {"Reporter_showError", &ConsoleLogHandler::showError, true},
};

ConsoleLogHandler::ConsoleLogHandler() : currentScene(Scenes::ActiveName()) {
    for (const Switch& each : switches) this->*each.field = Store::Int(each.key, each.otherwise) == 1;
    filterText = Store::Text(keyFilter);
    scenes.resize(AppScenes::Names().size());
    constexpr size_t many = 100'000;  // growing later would halt a frame
    logsDic.reserve(many);
    cachedString.reserve(many);
}

void ConsoleLogHandler::SaveSetting() const {
    for (const Switch& each : switches) Store::Set(each.key, this->*each.field ? 1 : 0);
    Store::Set(keyFilter, filterText);
    Store::Save();
}

// --- capture, on any thread ---

void ConsoleLogHandler::CaptureLogThread(std::string_view condition, std::string_view stacktrace, LogType type) {
    static const Shared nothing = std::make_shared<const std::string>();
    const auto text = [](std::string_view from) {
        return from.empty() ? nothing : std::make_shared<const std::string>(MaskedLine(from));
    };
    auto log = std::make_shared<LogRecords::Log>();
    log->logType = type;
    log->condition = text(condition);
    log->stacktrace = text(stacktrace);
    const int64_t bytes = GetMemoryUsage(*log);
    {
        std::lock_guard guard(queue);
        usedBytes += bytes;
        if (!IsOverLimit()) {
            numOfWaitAddError += IsErrorLike(type);
            threadedLogs.push_back(std::move(log));
            return;
        }
        threadedLogs.clear();
        usedBytes = sampleBytes = 0;
        clearWanted = true;  // the rest belongs to the main thread
    }
    TellLimit();
}

void ConsoleLogHandler::TellLimit() { engine::Log::Info(Format("Memory Usage Reach{0} mb So It is Cleared", maxSize)); }

// --- filing ---

void ConsoleLogHandler::OnUpdate() {
    TakeClear();
    changeList.clear();
    fpsText = Format("{0:0.000}", fps);
    std::vector<LogPtr> due;
    {
        std::lock_guard guard(queue);
        const auto end = threadedLogs.begin() + static_cast<ptrdiff_t>(std::min(threadedLogs.size(), MostAStep));
        due.assign(threadedLogs.begin(), end);
        threadedLogs.erase(threadedLogs.begin(), end);
        for (const LogPtr& log : due) numOfWaitAddError -= IsErrorLike(log->logType);
        if (threadedLogs.empty()) numOfWaitAddError = 0;  // those cleared away count no longer
    }
    if (due.empty()) return;
    gcTotalMemory = static_cast<float>(Device::UsedMemoryMb());
    sceneNow = static_cast<uint8_t>(AppScenes::ActiveIndex());
    if (sceneNow < scenes.size() && scenes[sceneNow].empty()) scenes[sceneNow] = Scenes::ActiveName();
    for (const LogPtr& log : due)
        if (!AddLog(log)) return;
}

bool ConsoleLogHandler::TakeClear() {
    {
        std::lock_guard guard(queue);
        if (!std::exchange(clearWanted, false)) return false;
    }
    EmptyStores();
    EventOnClear();
    return true;
}

/// False where it was one too many, and everything is gone.
bool ConsoleLogHandler::AddLog(const LogPtr& log) {
    const int64_t bytes = Intern(log->condition) + Intern(log->stacktrace);
    log->sampleId = AddSample();
    usedBytes += bytes;
    if (IsOverLimit()) {
        clear();
        TellLimit();
        return false;
    }
    LogPtr& first = logsDic[log->condition.get()][log->stacktrace.get()];
    const bool isNew = !first;
    if (isNew) {
        first = log;
        collapsedLogs.push_back(log);
        ++numOfCollapsedLogs.Of(log->logType);
    } else {
        ++first->count;
        if (first->place >= 0) changeList.push_back({static_cast<size_t>(first->place), false, first});
    }
    ++numOfLogs.Of(log->logType);
    logs.push_back(log);
    if ((isNew || !collapse) && Passes(*log, Lower(filterText))) {
        Show(log);
        changeList.push_back({static_cast<size_t>(log->place), true, log});
    }
    return true;
}

/// Takes the one stored text that is equal; what it costs where there was none.
int64_t ConsoleLogHandler::Intern(Shared& text) {
    const auto [place, isNew] = cachedString.try_emplace(*text, text);
    if (!isNew) {
        text = place->second;
        return 0;
    }
    return BytesOf(text) + static_cast<int64_t>(sizeof(void*));
}

void ConsoleLogHandler::AddLogMemUsage(const Shared& text) {
    Shared own = text;
    usedBytes += Intern(own);
}

int ConsoleLogHandler::AddSample() {
    samples.push_back({.time = static_cast<float>(Clock::I().RealTime()),
                       .loadedScene = sceneNow,
                       .memory = gcTotalMemory,
                       .fps = fps,
                       .fpsText = fpsText});
    sampleBytes = Sample::MemSize * static_cast<int64_t>(samples.size());
    return static_cast<int>(samples.size()) - 1;
}

// --- what is shown ---

bool ConsoleLogHandler::Passes(const LogRecords::Log& log, std::string_view lowerFilter) const {
    const bool wanted = log.logType == LogType::Log           ? showLog
                        : log.logType == LogType::Warning     ? showWarning
                        : log.logType == LogType::CustomError ? showCustomError
                                                              : showError;
    return wanted && (lowerFilter.empty() || ContainsNoCase(*log.condition, lowerFilter));
}

void ConsoleLogHandler::Show(const LogPtr& log) {
    log->place = static_cast<int>(currentLog.size());
    currentLog.push_back(log);
}

void ConsoleLogHandler::calculateCurrentLog() {
    for (const LogPtr& log : std::exchange(currentLog, {})) log->place = -1;
    const std::string filter = Lower(filterText);
    for (const LogPtr& log : collapse ? collapsedLogs : logs)
        if (Passes(*log, filter)) Show(log);
}

int ConsoleLogHandler::GetSelectLogIndex() const {
    if (!selectedLog) return -1;
    if (selectedLog->place >= 0) return selectedLog->place;
    const std::string *condition = selectedLog->condition.get(), *stacktrace = selectedLog->stacktrace.get();
    return logsDic.ContainsKey(condition, stacktrace) ? logsDic.at(condition).at(stacktrace)->place : -1;
}

bool ConsoleLogHandler::HasErrors() {
    TakeClear();
    std::lock_guard guard(queue);
    return numOfLogs.errors + numOfLogs.customErrors + numOfWaitAddError > 0;
}

// --- size ---

float ConsoleLogHandler::TotalMemUsage() const { return static_cast<float>(usedBytes + sampleBytes) / (1 << 20); }

size_t ConsoleLogHandler::Waiting() const {
    std::lock_guard guard(queue);
    return threadedLogs.size();
}

void ConsoleLogHandler::clear() {
    {
        std::lock_guard guard(queue);
        threadedLogs.clear();
        usedBytes = sampleBytes = 0;
    }
    EmptyStores();
    EventOnClear();
}

void ConsoleLogHandler::EmptyStores() {
    for (const LogPtr& log : currentLog) log->place = -1;  // somebody may still show it
    logsDic.clear();
    cachedString.clear();
    for (auto* list : {&logs, &collapsedLogs, &currentLog}) *list = {};
    samples = {};
    changeList.clear();
    selectedLog = nullptr;
    numOfLogs = numOfCollapsedLogs = {};
}

std::string ConsoleLogHandler::SaveLogsToDevice(std::string& text) const {
    const std::string path = Device::DataFolder() + "Logs.txt";
    engine::Log::Info("Saving logs to " + path);
    text.clear();
    for (const LogPtr& log : logs)
        text.append(EnumName(log->logType))
            .append("\n")
            .append(*log->condition)
            .append("\n")
            .append(*log->stacktrace)
            .append("\n");
    return Files::Write(path, text) ? path : "";
}

}  // namespace CommonGameModule::Debugger
