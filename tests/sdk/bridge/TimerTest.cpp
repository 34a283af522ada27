#include "sdk/bridge/FpsCounter.h"
#include "sdk/bridge/Timer.h"

namespace ZephSDK {

TEST(Timer, HandsItsTimeOverInSlices) {
    engine::Log::SetEcho(false);
    using T = Timer;
    struct Case {
        const char* shows;
        std::function<void(T&, std::function<void(float, int)>)> play;
        std::string steps;
        int total;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"every 30 seconds", [](T& t, auto run) { t.Start(), run(1, 65); }, "30/30 30/60 ", 65},
             {"not a frame of more than a second", [](T& t, auto run) { t.Start(), run(1.5f, 40); }, "", 0},
             {"at a pause and a stop; the fraction stays with the total",
              [](T& t, auto run) {
                  t.Start(), run(0.75f, 17), t.Pause(), run(1, 9), t.Continue(), run(1, 5), t.Stop();
              },
              "12/12 5/17 ", 0},
             {"not for an empty slice", [](T& t, auto run) { t.Start(), run(1, 2), t.Pause(), t.Pause(); }, "2/2 ", 2},
             {"only once started", [](T& t, auto run) { run(1, 40), t.Pause(), t.Stop(), t.Continue(); }, "", 0},
             {"a new start drops the slice",
              [](T& t, auto run) { t.Start(), run(1, 20), t.Start(), run(1, 3), t.Pause(); }, "3/3 ", 3}}) {
        std::string steps;
        Timer timer([&](int step, int total) { steps += ToText(step) + "/" + ToText(total) + " "; });
        c.play(timer, [&](float frame, int count) {
            for (Clock::I().unscaledDelta = frame; count > 0; --count) timer.Update();
        });
        EXPECT_EQ(steps, c.steps) << c.shows;
        EXPECT_EQ(timer.TotalTime(), c.total) << c.shows;
    }
    Clock::I() = {};
}

TEST(FpsCounter, CountsAnewEachInterval) {
    FpsCounter counter(1);
    for (int i = 0; i < 101; ++i) counter.Update(0, 0.02f);
    EXPECT_NEAR(counter.CurrentFps(), 50, 0.01);
    counter.Update(0, 0);
    LogCapture log;
    FpsCounter(0).Update(0, 0);
    EXPECT_TRUE(log.Has("Update interval is invalid"));
}

}  // namespace ZephSDK
