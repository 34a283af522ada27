#pragma once
#include "engine/base/Delegate.h"
#include "engine/tween/TweenMotion.h"

namespace engine {

/// One tween as it runs, by itself or inside a sequence.
struct Tween::State {
    struct Calls {
        Delegate<> begin, step, loop, complete;
        std::function<float(float)> curve;
    };

    std::unique_ptr<Motion> motion;
    std::unique_ptr<Calls> calls;
    Ref<Object> target, owner;
    Lifetime life;
    const State* around = nullptr;  // the sequence that it is a part of
    double position = 0;            // seconds, without the delay
    float duration = 0, delay = 0, waited = 0, patience = 0;
    int loops = 1, lap = 0, lapsBefore = 0;
    uint32_t run = 0;  // another one after each interruption: whoever called a callback sees it and leaves
    int64_t madeIn = Clock::I().frame;
    Ease ease = Ease::OutQuad;
    Loop loop = Loop::Restart;
    bool hasTarget = false, hasOwner = false;
    bool running = true, listed = false, nested = false, begun = false;
    bool paused = false, kept = false, unscaled = false, completing = false;

    Calls& Own() {
        if (!calls) calls = std::make_unique<Calls>();
        return *calls;
    }
    /// An orphaned one is silent, also when it has lost its target just now.
    void Tell(Delegate<> Calls::*which, const char* name);
    bool Orphaned() const {
        return (hasTarget && !target) || (hasOwner && !owner) || life.Over() || (around && around->Orphaned());
    }
    double Total() const {
        return loops < 0 ? std::numeric_limits<double>::infinity() : static_cast<double>(duration) * loops;
    }

    /// One frame.
    void Step();
    /// Shows the moment `to`; each round on the way is played to its end. `quiet`: without calls.
    void Seek(double to, bool quiet);
    void Show(float part);
    void End(bool complete);
    /// It is stopped, or goes on differently, maybe from inside a callback: nothing more of the current step happens.
    void Interrupt();
};

}  // namespace engine
