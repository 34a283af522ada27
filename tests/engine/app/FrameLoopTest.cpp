#include "engine/app/FrameLoop.h"

#include <csignal>

#include "engine/app/Window.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"

namespace {

std::string told;
std::string Told() { return std::exchange(told, {}); }

struct Teller : Component, PressHandler {
    void OnFirstFrame() override { told += "first "; }
    void OnFixedStep() override { told += "fixed" + ToText(Clock::I().delta) + " "; }
    std::function<void()> eachUpdate;
    void OnUpdate() override {
        told += "update ";
        if (eachUpdate) eachUpdate();
    }
    void OnLateUpdate() override { told += "late "; }
    void OnDestroyed() override { told += "destroyed "; }
    void OnAppFocus(bool focused) override { told += focused ? "focus " : "no-focus "; }
    void OnAppPause(bool paused) override { told += paused ? "pause " : "no-pause "; }
    void OnAppQuit() override { told += "quit "; }
    void OnPress(PointerEvent&) override { told += "press "; }
    Routine EachFrame() {
        for (;;) {
            co_await NextFrame();
            told += "routine ";
        }
    }
    Routine EachEnd() {
        for (;;) {
            co_await EndOfFrame();
            told += "end ";
        }
    }
};

struct FrameLoopTest : testing::Test {
    ~FrameLoopTest() override {
        Tween::Clear();
        Scenes::Clear();
        FreeDestroyedObjects();
        Pointers::Clear();
        Input::Clear();
        Clock::I().timeScale = 1;
        Told();
    }
};

TEST_F(FrameLoopTest, TheOrderWithinAFrame) {
    SceneObject* canvas = SceneObject::Make("canvas");
    canvas->Add<Canvas>();
    canvas->Add<PointerReceiver>();
    SceneObject* object = SceneObject::Make("object", canvas);
    object->Stretch();
    object->Add<Image>();
    auto* teller = object->Add<Teller>();
    teller->StartRoutine(teller->EachFrame());
    teller->StartRoutine(teller->EachEnd());
    Tween::Run([](float) { told += "tween "; }, 100).Under(teller);

    FrameLoop::Step(0.02f);
    EXPECT_EQ(Told(), "first update routine tween late end ");
    Input::Feed({0, TouchPhase::Began, {300, 300}, {}});
    Destroy(object);
    FrameLoop::Step(0.02f);
    EXPECT_EQ(Told(), "fixed0.02 press update routine tween late end destroyed ");
    FrameLoop::Step(0.02f);
    EXPECT_EQ(Told(), "");
}

TEST_F(FrameLoopTest, ClocksAndFixedSteps) {
    const Clock& clock = Clock::I();
    SceneObject::Make("object")->Add<Teller>();
    FrameLoop::Step(0.02f);
    struct Case {
        float scale, seconds, delta;
        int fixedSteps;
    };
    for (const Case& c : {Case{1, 0.1f, 0.1f, 5}, Case{0.5f, 0.08f, 0.04f, 2}, Case{0, 1, 0, 0}, Case{1, 2, 2, 16},
                          Case{1, 0.02f, 0.02f, 1}}) {
        Clock::I().timeScale = c.scale;
        const double time = clock.time, real = clock.unscaledTime;
        const int64_t frame = clock.frame;
        Told();
        FrameLoop::Step(c.seconds);
        const std::string all = Told();
        int steps = 0;
        for (size_t at = 0; (at = all.find("fixed", at)) != std::string::npos; ++at) ++steps;
        EXPECT_NEAR(steps, c.fixedSteps, 1) << c.seconds << " seconds";
        EXPECT_FLOAT_EQ(clock.delta, c.delta);
        EXPECT_FLOAT_EQ(clock.unscaledDelta, c.seconds) << "as long as it was";
        EXPECT_NEAR(clock.time - time, c.delta, 1e-6);
        EXPECT_NEAR(clock.unscaledTime - real, c.seconds, 1e-6);
        EXPECT_EQ(clock.frame, frame + 1);
    }
    const float usual = std::exchange(FrameLoop::mostCatchUp, 0.001f);  // as in slow motion
    FrameLoop::Step(0.1f);
    EXPECT_NE(Told().find("fixed"), std::string::npos) << "one step at least";
    FrameLoop::mostCatchUp = usual;
}

TEST_F(FrameLoopTest, CalmScreensTakeHalfAsManyFrames) {
    Device::SetTargetFrameRate(60);
    EXPECT_EQ(FrameLoop::Rate(), 60);
    SceneObject* menu = SceneObject::Make("menu");
    menu->Add<CalmScreen>();
    FrameLoop::Step(4);
    EXPECT_EQ(FrameLoop::Rate(), 30);
    Input::Wake();
    EXPECT_EQ(FrameLoop::Rate(), 60) << "somebody is there";
    menu->SetActive(false);
    EXPECT_EQ(FrameLoop::Rate(), 60);
}

TEST_F(FrameLoopTest, WindowsFitTheDisplay) {
    EXPECT_EQ(Window::Within({720, 1280}, {2560, 1400}), Vec2(720, 1280));
    EXPECT_EQ(Window::Within({720, 1280}, {1920, 1000}), Vec2(562.5f, 1000));
    EXPECT_EQ(Window::Within({1600, 900}, {800, 1000}), Vec2(800, 450));
    EXPECT_EQ(Window::Within({720, 1280}, {0, 0}), Vec2(720, 1280)) << "a display that doesn't know";
}

/// By a service manager or a terminal that closes. Ctrl+C comes by the same way, but not to a test in the background.
TEST_F(FrameLoopTest, WhoIsEndedFromOutsideHearsOfItAlsoWithoutWindowAndSound) {
    auto* teller = SceneObject::Make("object")->Add<Teller>();
    std::signal(SIGHUP, SIG_DFL);  // it may be ignored, as below `nohup`
    for (const int signal : {SIGTERM, SIGHUP}) {
        teller->eachUpdate = [signal, asked = false]() mutable {
            if (!std::exchange(asked, true)) std::raise(signal);
        };
        Device::ClearQuit();
        FrameLoop::Run();
        Device::ClearQuit();
        EXPECT_TRUE(Told().ends_with("quit ")) << signal;
    }
}

TEST_F(FrameLoopTest, TheBackgroundIsNotInTheNextDelta) {
    auto* teller = SceneObject::Make("object")->Add<Teller>();
    FrameLoop::Step();
    Told();
    Device::SetTargetFrameRate(100);
    Device::ClearQuit();
    float longest = 0;
    int frames = 0;
    teller->eachUpdate = [&] {
        longest = std::max(longest, Clock::I().unscaledDelta);
        if (++frames == 5) {
            FrameLoop::SetPaused(true);
            std::this_thread::sleep_for(std::chrono::milliseconds(500));
            FrameLoop::SetPaused(false);
        }
        if (frames == 10) Device::Quit();
    };
    FrameLoop::Run();
    Device::ClearQuit();
    Device::SetTargetFrameRate(60);
    EXPECT_EQ(frames, 10);
    EXPECT_LT(longest, 0.4f);
    const std::string all = Told();
    EXPECT_NE(all.find("pause "), std::string::npos);
    EXPECT_NE(all.find("no-pause "), std::string::npos);
    FrameLoop::SetFocus(false);
    EXPECT_EQ(Told(), "no-focus ");
    teller->Owner()->SetActive(false);
    FrameLoop::SetFocus(true);
    EXPECT_EQ(Told(), "");
}

}  // namespace
