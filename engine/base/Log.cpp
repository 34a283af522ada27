#include "engine/base/Log.h"

#include <cstdio>

#include "engine/base/ClassName.h"
#include "engine/base/Clock.h"

namespace engine {

namespace {

struct Sinks {
    std::recursive_mutex lock;  // a sink may log
    std::vector<std::pair<int, std::function<void(const LogLine&)>>> list;
    int lastId = 0;
    bool echo = true;
    std::thread::id mainThread = std::this_thread::get_id();
};

Sinks& All() {
    static auto& sinks = *new Sinks;
    return sinks;
}

}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
    Write(level, text, level >= LogLevel::Error ? CallStack::Here() : CallStack());
}

void Log::Write(LogLevel level, std::string_view text, CallStack stack) {
    Sinks& sinks = All();
    const LogLine line{level, std::string(text), OnMainThread() ? Clock::I().frame : -1, std::move(stack)};
    std::lock_guard guard(sinks.lock);
    if (sinks.echo) {
        static constexpr const char* marks[] = {"", "WARNING ", "ERROR ", "ERROR ", "ERROR "};
        std::fprintf(stderr, "%s%s\n", marks[static_cast<int>(level)], line.text.c_str());
    }
    const auto called = sinks.list;
    for (const auto& [id, sink] : called) sink(line);
}

int Log::AddSink(std::function<void(const LogLine&)> sink) {
    std::lock_guard guard(All().lock);
    All().list.emplace_back(++All().lastId, std::move(sink));
    return All().lastId;
}

void Log::RemoveSink(int id) {
    std::lock_guard guard(All().lock);
    std::erase_if(All().list, [id](const auto& sink) { return sink.first == id; });
}

void Log::SetEcho(bool on) {
    std::lock_guard guard(All().lock);
    All().echo = on;
}
void Log::MarkMainThread() { All().mainThread = std::this_thread::get_id(); }
bool Log::OnMainThread() { return All().mainThread == std::this_thread::get_id(); }

LogCapture::LogCapture() : sink(Log::AddSink([this](const LogLine& line) { lines.push_back(line); })) {}
LogCapture::~LogCapture() { Log::RemoveSink(sink); }

std::vector<LogLine> LogCapture::Lines() const {
    std::lock_guard guard(All().lock);
    return lines;
}

void LogCapture::Clear() {
    std::lock_guard guard(All().lock);
    lines.clear();
}

int LogCapture::Count(std::string_view part) const {
    std::lock_guard guard(All().lock);
    return static_cast<int>(std::count_if(
        lines.begin(), lines.end(), [&](const LogLine& line) { return line.text.find(part) != std::string::npos; }));
}

std::string LogCapture::Text() const {
    std::lock_guard guard(All().lock);
    std::string text;
    for (const LogLine& line : lines) text += line.text + '\n';
    return text;
}

void detail::LogCurrentException(std::string_view origin) {
    try {
        throw;
    } catch (const std::exception& error) {
        const bool isLogic = dynamic_cast<const std::logic_error*>(&error);
        Log::Write(isLogic ? LogLevel::Assert : LogLevel::Exception,
                   std::string(origin) + ": " + ClassNameOf(typeid(error)) + ": " + error.what(),
                   CallStack::OfThrown(dynamic_cast<const void*>(&error)));
    } catch (...) {
        Log::Write(LogLevel::Exception, std::string(origin) + ": unknown exception");
    }
}

}  // namespace engine
