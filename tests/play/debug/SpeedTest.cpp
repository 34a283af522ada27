#include "debug/console/ConsoleWindowUGUI.h"
#include "tests/play/debug/Tester.h"
#include "tests/support/Work.h"

namespace CommonGameModule::Debugger {
namespace {

double Median(std::vector<double> times) {
    std::nth_element(times.begin(), times.begin() + static_cast<ptrdiff_t>(times.size() / 2), times.end());
    return times[times.size() / 2];
}

double FrameCost(Tester& tester, int frames) {
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) times.push_back(Cost([&] { tester.Step(); }));
    return Median(times);
}

TEST(Speed, AStormOfLinesHaltsNoFrame) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.Unfold());
    ASSERT_TRUE(tester.Go("Log"));
    auto* window = dynamic_cast<ConsoleWindowUGUI*>(DebuggerSystemUGUI::I()->SelectedWindow());
    ASSERT_TRUE(window);
    ConsoleLogHandler& log = *ConsoleWindowUGUI::Handler();
    log.clear();
    Log::SetEcho(false);
    constexpr int each = 12'500;
    std::vector<std::thread> threads;
    for (int thread = 0; thread < 8; ++thread)
        threads.emplace_back([thread] {
            for (int i = 0; i < each; ++i) Log::Info(Format("{0} line {1}", thread, i / 2));
        });
    double longest = 0;
    const auto step = [&] { longest = std::max(longest, Cost([&] { tester.Step(); })); };
    for (int frame = 0; frame < 20; ++frame) step();
    for (std::thread& thread : threads) thread.join();
    while (log.Waiting() > 0) step();
    Log::SetEcho(true);
    EXPECT_GE(log.numOfLogs.logs, 8 * each);
    EXPECT_LT(log.TotalMemUsage(), ConsoleLogHandler::maxSize);
    EXPECT_TRUE(Within(longest, 8 * slower)) << "while they come";

    // From the end to the beginning by the bar, and a while of strokes.
    double scrolling = 0;
    SceneObject* bar = tester.Find("m_LogScroll/Bar");
    const Vec2 end = tester.PointOf(*bar).value();
    const int64_t before = window->List().Binds();
    for (int i = 0; i <= 100; ++i) {
        window->m_LogScroll->SetVerticalPart(static_cast<float>(i) / 100);
        scrolling = std::max(scrolling, Cost([&] { tester.Step(); }));
    }
    const int64_t binds = window->List().Binds() - before;
    tester.TapAt(end);
    EXPECT_TRUE(Within(scrolling, 8 * slower));
    EXPECT_LT(binds, 102 * 30) << "no more rows than fit in view";
    std::printf(
        "100,000 lines: longest frame %.2f ms while they come, %.2f ms while scrolling, %.1f MB, %lld rows bound\n",
        longest, scrolling, double(log.TotalMemUsage()), static_cast<long long>(binds));
    log.clear();
}

TEST(Speed, FoldedItCostsNextToNothing) {
    Tester tester({360, 640});
    constexpr int frames = 600;
    double with = 1e9, without = 1e9;
    for (int round = 0; round < 3; ++round) {
        DebuggerSystemUGUI::I()->SetActiveWindow(true);
        with = std::min(with, FrameCost(tester, frames));
        DebuggerSystemUGUI::I()->SetActiveWindow(false);
        without = std::min(without, FrameCost(tester, frames));
    }
    std::printf("a frame with the folded console: %.4f ms more\n", with - without);
    EXPECT_TRUE(Within(with - without, 0.05 * slower));
}

}  // namespace
}  // namespace CommonGameModule::Debugger
