/*
 * Checks the exact text and level of log lines, and which calls the switch and the tag mask
 * silence. The fixture pins time zone, clock and frame number, so that the stamp in front of a
 * line is known in advance. Each call's output lands in the fixture's LogCapture. Switch, mask and
 * clock are shared by the whole process, so the fixture resets them when a test ends.
 */
#include "framework/tools/CLog.h"

namespace {

struct CLogTest : testing::Test {
    CLogTest() {
        // The stamp shows local time; without a fixed zone the expected hour would depend on the
        // machine.
        setenv("TZ", "UTC", 1);
        tzset();
        // In milliseconds: 9 hours are 32400000, 5 minutes 300000, 1 second 1000, and 42 are left.
        Clock::I().SetSource(nullptr, [] { return int64_t{32701042}; });  // 09:05:01:042
        Clock::I().frame = 17;
    }
    ~CLogTest() override {
        CLog::SetIsShowLog(true);
        CLog::ActiveLogTag(0xFFFFFF);
        Clock::I().SetSource(nullptr, nullptr);
    }
    LogCapture log;
};

TEST_F(CLogTest, LinesAndLevels) {
    struct Case {
        std::function<void()> write;
        LogLevel level;
        const char* text;
    };
    // Null and true are written as "null" and "True", and the frame number 17 follows the time.
    // Colour parts from 0 to 1 become hex bytes, so 1, 0.5, 0 gives FF8000 and the fourth value
    // doesn't appear. The last case logs from another thread, where the frame number is left out.
    const Case cases[] = {
        {[] { CLog::Log("a", nullptr, 3); }, LogLevel::Info,
         "[09:05:01:042-17]<color=#F1EB0C>[GameTAG1:] </color>a, null, 3"},
        {[] { CLog::Log(LogTAG::UI | LogTAG::Audio, true, 0.5f); }, LogLevel::Info,
         "[09:05:01:042-17]<color=#F1EB0C>[Audio, UI:] </color>True, 0.5"},
        {[] { CLog::LogByColor(LogTAG::Fsm, "4688BC", "in"); }, LogLevel::Info,
         "[09:05:01:042-17]<color=#4688BC>[Fsm:]in</color>"},
        {[] { CLog::LogByColor(1, 0.5f, 0, 1, "x"); }, LogLevel::Info,
         "[09:05:01:042-17]<color=#FF8000>[GameTAG1:]x</color>"},
        {[] { CLog::Warning(); }, LogLevel::Warning, "[09:05:01:042-17]"},
        {[] { CLog::Error("e", static_cast<const char*>(nullptr)); }, LogLevel::Error, "[09:05:01:042-17]e, null"},
        {[] { CLog::ReleaseLog("r"); }, LogLevel::Info, "[rslease--09:05:01:042]r"},
        {[] { CLog::ErrorNoTresk("n"); }, LogLevel::Info,
         "<color=#FF0000>[09:05:01:042-17]--[ErrorNoTresk:] </color>n"},
        {[] { CLog::Sys("s"); }, LogLevel::Info, "<color=#FF8000>[SYS:]s</color>"},
        {[] { CLog::LogProcedure("p"); }, LogLevel::Info, "<color=#4688BC>[Fsm:]p</color>"},
        {[] { std::thread([] { CLog::Error("off"); }).join(); }, LogLevel::Error, "[09:05:01:042-]off"},
    };
    for (const Case& c : cases) {
        // Cleared each time, so that the line counted and read below can only come from this case.
        log.Clear();
        c.write();
        ASSERT_EQ(log.Lines().size(), 1u) << c.text;
        EXPECT_EQ(log.Lines()[0].text, c.text);
        EXPECT_EQ(log.Lines()[0].level, c.level) << c.text;
    }
}

TEST_F(CLogTest, SwitchAndMask) {
    CLog::Log(LogTAG::AssetBundlesDetailed, "hidden");
    // One masked tag hides the line, even together with a tag that is switched on.
    CLog::Log(LogTAG::AssetBundlesDetailed | LogTAG::UI, "hidden");
    EXPECT_TRUE(log.Lines().empty());
    CLog::ActiveLogTag(-1);
    CLog::Log(LogTAG::AssetBundlesDetailed, "seen");
    EXPECT_TRUE(log.Has("[AssetBundlesDetailed:] </color>seen"));

    log.Clear();
    // Switching off writes a line itself, the only one in the text below. Errors, release logs and
    // ErrorNoTresk still get through: 1 + 3 = 4 lines.
    CLog::SetIsShowLog(false);
    CLog::Log("x");
    CLog::UILog("x");
    CLog::Warning("x");
    CLog::Sys("x");
    CLog::LogProcedure("x");
    EXPECT_EQ(log.Text(), "关闭日志\n");
    CLog::Error("x");
    CLog::ReleaseLog("x");
    CLog::ErrorNoTresk("x");
    EXPECT_EQ(log.Lines().size(), 4u);
}

}  // namespace
