#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/CallStack.h"

namespace engine {

/// From `Error` on something is wrong. `Assert` is a broken promise of the code (a `std::logic_error`), `Exception` any
/// other that ended a callback.
enum class LogLevel : uint8_t { Info, Warning, Error, Assert, Exception };

struct LogLine {
    LogLevel level;
    std::string text;
    int64_t frame;    // -1 off the main thread
    CallStack stack;  // empty below `Error`
};

/// The one way out for every log line of the app. Callable from any thread.
/// Never log secrets, tokens, whole save texts or personal data: write the key and the length.
class Log {
public:
    static void Info(std::string_view text) { Write(LogLevel::Info, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    static void Error(std::string_view text) { Write(LogLevel::Error, text); }
    static void Write(LogLevel level, std::string_view text);
    static void Write(LogLevel level, std::string_view text, CallStack stack);

    /// Sinks are called in the order of adding, on the thread that logs; for an exception, while it is handled. The
    /// returned id removes the sink.
    static int AddSink(std::function<void(const LogLine&)> sink);
    static void RemoveSink(int id);
    /// Whether lines also go to stderr; on by default.
    static void SetEcho(bool on);
    static void MarkMainThread();
    static bool OnMainThread();
};

/// Keeps the lines logged while it lives, for tests. May be asked while other threads log.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    std::vector<LogLine> Lines() const;
    void Clear();
    bool Has(std::string_view part) const { return Count(part) > 0; }
    int Count(std::string_view part) const;
    /// All lines, one below the other.
    std::string Text() const;

private:
    std::vector<LogLine> lines;  // under the lock of `Log`, as all sinks
    int sink;
};

namespace detail {
void LogCurrentException(std::string_view origin);
}

/// Runs a callback at an entry of the engine: an exception is logged with its origin and ends that callback only.
/// Answers whether it went through.
template <class F>
bool Guarded(std::string_view origin, F&& call) {
    try {
        call();
        return true;
    } catch (...) {
        detail::LogCurrentException(origin);
        return false;
    }
}

}  // namespace engine
