#include <gtest/gtest.h>

namespace {

[[gnu::noinline]] void ThrowsSomethingWrong() { throw std::runtime_error("wrong"); }
[[gnu::noinline]] void BreaksItsPromise() { throw std::logic_error("broken"); }
[[gnu::noinline]] void LetsTheLibraryThrow() { std::string().at(1); }
[[gnu::noinline]] void LogsAnError() { Log::Error("seen"); }

TEST(Log, ErrorsTellWhichCallsLedToThem) {
    struct Case {
        void (*act)();
        LogLevel level;
        const char *text, *function;
    };
    for (const Case& c : {
             Case{ThrowsSomethingWrong, LogLevel::Exception, "here: std.runtime_error: wrong",
                  "ThrowsSomethingWrong()"},
             Case{BreaksItsPromise, LogLevel::Assert, "here: std.logic_error: broken", "BreaksItsPromise()"},
             Case{LetsTheLibraryThrow, LogLevel::Assert, nullptr, "LetsTheLibraryThrow()"},
             Case{LogsAnError, LogLevel::Error, "seen", "LogsAnError()"},
         }) {
        LogCapture log;
        Guarded("here", c.act);
        ASSERT_EQ(log.Lines().size(), 1u);
        const LogLine line = log.Lines()[0];
        EXPECT_EQ(line.level, c.level) << line.text;
        if (c.text) EXPECT_EQ(line.text, c.text);
        const std::string stack = line.stack.Text();
        EXPECT_NE(stack.substr(0, stack.find('\n')).find(c.function), stack.npos) << stack;
        EXPECT_NE(stack.find("main"), stack.npos) << stack;
    }
    LogCapture log;
    Log::Warning("harmless");
    EXPECT_EQ(log.Lines()[0].stack.Text(), "") << "warnings are many and cost nothing more";
}

}  // namespace
