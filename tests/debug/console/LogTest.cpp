#include "debug/console/ConsoleLogHandler.h"
#include "debug/console/GameInfoWindow.h"
#include "debug/console/LogMask.h"
#include "debug/core/StringTools.h"
#include "engine/device/Device.h"

namespace CommonGameModule::Debugger {
namespace {

using LogType = LogRecords::LogType;
using testing::ElementsAre;

struct LogStore : testing::Test {
    LogStore() { Store::Clear(); }
    void Write(std::initializer_list<const char*> lines, LogType type = LogType::Log) {
        for (const char* line : lines) handler.CaptureLogThread(line, "", type);
        handler.OnUpdate();
    }
    std::vector<std::string> Shown() const {
        std::vector<std::string> lines;
        for (const auto& log : handler.currentLog) lines.push_back(*log->condition);
        return lines;
    }
    ConsoleLogHandler handler;
};

TEST_F(LogStore, RepeatedLinesAreCountedOnce) {
    Write({"rain", "rain", "sun", "rain"}, LogType::Warning);
    EXPECT_THAT(Shown(), ElementsAre("rain", "rain", "sun", "rain"));
    EXPECT_EQ(handler.currentLog[0]->count, 3);
    handler.selectedLog = handler.currentLog[3];
    handler.collapse = true;
    handler.calculateCurrentLog();
    EXPECT_THAT(Shown(), ElementsAre("rain", "sun"));
    EXPECT_EQ(handler.GetSelectLogIndex(), 0) << "the selection stays with its like";
    Write({"sun", "wind"}, LogType::Warning);
    ASSERT_EQ(handler.changeList.size(), 2u);
    EXPECT_EQ(handler.changeList[0].index, 1u);
    EXPECT_FALSE(handler.changeList[0].isNew);
    EXPECT_EQ(handler.numOfLogs.warnings, 6);
    EXPECT_EQ(handler.numOfCollapsedLogs.warnings, 3);
}

TEST_F(LogStore, FiltersByKindAndWords) {
    Write({"Hay", "needle one"});
    Write({"a NEEDLE breaks"}, LogType::Error);
    Write({"needle, marked"}, LogType::CustomError);
    handler.filterText = "Needle";
    handler.showLog = false;
    handler.calculateCurrentLog();
    EXPECT_THAT(Shown(), ElementsAre("a NEEDLE breaks", "needle, marked"));
    EXPECT_TRUE(handler.HasErrors());
}

/// Its memory has a limit: then everything goes, and a line says so.
TEST_F(LogStore, FullIsEmptied) {
    LogCapture log;
    const std::string page(400'000, 'x');
    for (int i = 0; i < 40 && log.Count("Memory Usage Reach20 mb") == 0; ++i) {
        handler.CaptureLogThread(page + ToText(i), "", LogType::Error);
        EXPECT_LT(handler.TotalMemUsage(), 21);
        if (i % 3 == 0) handler.OnUpdate();
    }
    EXPECT_EQ(log.Count("Memory Usage Reach20 mb So It is Cleared"), 1);
    handler.OnUpdate();
    EXPECT_FALSE(handler.HasErrors());
    EXPECT_TRUE(handler.logs.empty());
    EXPECT_LT(handler.TotalMemUsage(), 0.01f);
}

/// The icon is red for errors that wait, but not for those that were cleared away.
TEST_F(LogStore, ClearedErrorsAreForgotten) {
    handler.CaptureLogThread("bad", "", LogType::Error);
    EXPECT_TRUE(handler.HasErrors());
    handler.clear();
    Write({"good"});
    EXPECT_FALSE(handler.HasErrors());
}

TEST_F(LogStore, NoLineOfEightThreadsIsLost) {
    std::vector<std::thread> threads;
    for (int thread = 0; thread < 8; ++thread)
        threads.emplace_back([this, thread] {
            for (int i = 0; i < 2000; ++i) handler.CaptureLogThread(Format("{0}:{1}", thread, i / 2), "", LogType::Log);
        });
    for (int step = 0; step < 5; ++step) handler.OnUpdate();
    for (std::thread& thread : threads) thread.join();
    while (handler.Waiting() > 0) handler.OnUpdate();
    EXPECT_EQ(handler.numOfLogs.logs, 16000);
    EXPECT_EQ(handler.numOfCollapsedLogs.logs, 8000);
}

TEST(LogMask, HidesWhatIsNobodysBusiness) {
    const std::pair<const char*, const char*> cases[] = {
        {"plain: 12:30, a=b", "plain: 12:30, a=b"},
        {"token=abc&x=1", "token=***&x=1"},
        {R"({"accessToken":"a b\"c","n":1})", R"({"accessToken":"***","n":1})"},
        {R"({\"password\":\"p\",\"n\":1})", R"({\"password\":\"***\",\"n\":1})"},
        {"Authorization: Bearer ey.J0 next", "Authorization: *** next"},
        {"userId : 1001, level=3", "userId : ***, level=3"},
        {"hasToken: true", "hasToken: true"},
        {"token=", "token="},
        {"bell\x07 and \x1B[31m", "bell\\x07 and \\x1B[31m"},
        {"broken \xFF letter, 中文", "broken \uFFFD letter, 中文"},
    };
    for (const auto& [line, shown] : cases) EXPECT_EQ(MaskedLine(line), shown);
    const std::string endless = MaskedLine(std::string(10 << 20, 'a'));
    EXPECT_LT(endless.size(), MostLineBytes + 100);
    EXPECT_TRUE(EndsWith(endless, "[10485760 bytes, cut]"));
}

TEST(GameInfo, ReadsOnlineParametersInEachForm) {
    using Rows = GameInfoWindow::Rows;
    EXPECT_EQ(GameInfoWindow::ParseOnlineParams(R"(["a":"1 2","b":{"c":[1,true]}])"),
              (Rows{{"a", "12"}, {"b", "{c:[1,True]}"}}));
    EXPECT_EQ(GameInfoWindow::ParseOnlineParams("one=1, two={a,b}, three=3,"),
              (Rows{{"one", "1"}, {"two", "{a,b}"}, {"three", "3"}}));
    EXPECT_EQ(GameInfoWindow::ParseOnlineParams("one=1, two=2"), (Rows{{"one", "1"}}));
    EXPECT_FALSE(GameInfoWindow::ParseOnlineParams("[nonsense]"));
    EXPECT_EQ(GameInfoWindow::GetDeviceRegionName(104), "印度");
    EXPECT_EQ(GameInfoWindow::GetDeviceRegionName(42), "未找到：42");
}

TEST(StringTools, NeverCutsALetter) {
    using UGUI::StringTools;
    EXPECT_EQ(StringTools::InLimit("中文字", 2), "中文......");
    EXPECT_EQ(StringTools::InLimit("中文字", 3), "中文字");
    EXPECT_THAT(StringTools::GetPaths("A/B\\C"), ElementsAre("A", "B\\C"));
    EXPECT_THAT(StringTools::GetPaths("A\\B"), ElementsAre("A", "B"));
}

}  // namespace
}  // namespace CommonGameModule::Debugger
