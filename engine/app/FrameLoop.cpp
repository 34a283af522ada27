#include "engine/app/FrameLoop.h"

#include <malloc.h>
#include <SDL.h>

#include <csignal>

#include "engine/app/Window.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/SceneTree.h"
#include "engine/sound/Sound.h"
#include "engine/text/Font.h"
#include "engine/tween/Tween.h"
#include "engine/world/BoxWorld.h"

namespace engine {

namespace {

using Time = std::chrono::steady_clock;

struct State {
    double fixedTime = 0;  // up to where the fixed steps have come
    bool paused = false, focused = true;
    Time::time_point last;  // when the last frame began
    int calmScreens = 0;
};

State& All() {
    static auto& state = *new State;
    return state;
}

void FixedSteps() {
    Clock& clock = Clock::I();
    const double most = std::max(FrameLoop::mostCatchUp, clock.fixedStep);  // else there would never be a step
    double& done = All().fixedTime;
    done = std::clamp(done, clock.time - most, clock.time);
    const float delta = std::exchange(clock.delta, clock.fixedStep);
    const auto due = [&] { return done + clock.fixedStep <= clock.time + 1e-9; };
    if (due()) Physics2D::BeginSteps();
    for (; due(); done += clock.fixedStep) {
        SceneTree::StepFixed();
        Physics2D::Step();
        BoxWorld::StepEnters();
    }
    Physics2D::EndSteps(static_cast<float>((clock.time - done) / clock.fixedStep));
    clock.delta = delta;
}

}  // namespace

void FrameLoop::Step(float seconds) {
    Clock::I().Advance(seconds);

    Window::TakeMessages();
    WebRequest::Deliver();
    SoundDevice::Step(seconds);
    SceneTree::StepLoads();

    FixedSteps();
    Input::Step();
    Pointers::Step();
    SceneTree::StepFirstFrames();
    SceneTree::StepUpdates();
    RoutineScheduler::StepFrame();
    Tween::StepAll();
    SceneTree::StepLateUpdates();

    Guarded("layout", Canvas::UpdateAll);
    if (Renderer::Running()) Guarded("drawing", Renderer::DrawFrame);
    Font::PrepareSome(0.002);

    RoutineScheduler::StepEndOfFrame();
    FreeDestroyedObjects();
}

void FrameLoop::Run() {
    // From here on Ctrl+C and a service manager's SIGTERM are messages like any other, also without window and sound.
    // They stay so until the process ends: `timeout` asks twice, and the second time must not cut off the last save.
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    // So is a terminal that closes, unless `nohup` lets the app outlive it.
    if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN) std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    Time::time_point& last = All().last;
    Time::time_point next = last = Time::now();
    while (!Device::QuitAsked()) {
        if (All().paused) {
            Window::TakeMessages();
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            continue;
        }
        std::this_thread::sleep_until(next);
        const Time::time_point now = Time::now();
        next = std::max(next + std::chrono::nanoseconds(1'000'000'000 / Rate()), now);
        Step(std::chrono::duration<float>(now - std::exchange(last, now)).count());
    }
    SceneTree::TellQuit();
}

void FrameLoop::SetFocus(bool focused) {
    All().focused = focused;
    SceneTree::TellFocus(focused);
}
bool FrameLoop::Focused() { return All().focused; }

void FrameLoop::SetPaused(bool paused) {
    if (std::exchange(All().paused, paused) == paused) return;
    if (!paused) All().last = Time::now();
    SoundDevice::SetPaused(paused);
    SceneTree::TellPause(paused);
    if (!paused) return;
    Store::Save();  // the system may end the app without another word
#ifdef __GLIBC__
    malloc_trim(0);  // and the largest ones first
#endif
}

bool FrameLoop::Paused() { return All().paused; }

int FrameLoop::Rate() {
    constexpr int calm = 30;
    return All().calmScreens > 0 && Input::Idle() > 3 ? std::min(calm, Device::TargetFrameRate())
                                                      : Device::TargetFrameRate();
}

void CalmScreen::OnEnabled() { ++All().calmScreens; }
void CalmScreen::OnDisabled() { --All().calmScreens; }

}  // namespace engine
