#include "sdk/managers/ExceptionReports.h"

#include "sdk/bridge/SDKToolManager.h"

namespace ZephSDK {

namespace {
constexpr std::string_view Origin = "exception report";
}

ExceptionReports::ExceptionReports() : sink(Log::AddSink([this](const LogLine& line) { Take(line); })) {}
ExceptionReports::~ExceptionReports() { Log::RemoveSink(sink); }

void ExceptionReports::Take(const LogLine& line) {
    if (line.level < LogLevel::Assert || !std::current_exception() || StartsWith(line.text, Origin)) return;
    std::lock_guard guard(lock);
    if (known.size() == Most || !known.insert(line.text).second) return;
    try {
        throw;  // the log tells of an exception while it is handled
    } catch (const std::exception& error) {
        waiting.push_back({ClassNameOf(error), line.text, line.stack});
    } catch (...) {
        waiting.push_back({"unknown", line.text, line.stack});
    }
}

void ExceptionReports::Send(bool wanted) {
    std::unique_lock guard(lock);
    if (waiting.empty()) return;
    const std::vector<Report> reports = std::exchange(waiting, {});
    guard.unlock();
    if (!wanted) return;
    for (const Report& report : reports)
        Guarded(Origin,
                [&] { SDKToolManager::ReportException(0, report.name, report.message, report.stack.Text(), false); });
}

}  // namespace ZephSDK
