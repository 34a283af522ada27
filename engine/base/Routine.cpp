/*
 * Resumes suspended coroutines and frees those that were stopped. A wait enters one of two lists
 * as its coroutine suspends; a scheduler step takes it out again and hands the coroutine to
 * Resume. Resume counts on the outermost routine of the awaiting chain, and Drop reads that count
 * to put off freeing a running frame. The lists hold raw pointers to waits, so a wait that dies
 * early clears its own place.
 */
#include "engine/base/Routine.h"

namespace engine {

namespace detail {

// If A awaits B and B awaits C, the root of C is A.
RoutineState* RoutineState::Root() {
    RoutineState* root = this;
    while (root->waiter) root = root->waiter;
    return root;
}

namespace {
void ReportError(RoutineState& root) {
    if (!root.finished || !root.error) return;
    Guarded("routine", [error = std::exchange(root.error, nullptr)] { std::rethrow_exception(error); });
}
}  // namespace

void Resume(RoutineState& state) {
    // Looked up first: the resume may finish this state, and its waiter may then go on and free
    // it.
    RoutineState& root = *state.Root();
    ++root.running;
    state.self.resume();
    // Resumes can nest (count 1, 2, 1); only the outermost reports and frees.
    if (--root.running > 0) return;
    ReportError(root);
    if (root.dropped) root.self.destroy();
}

void Drop(RoutineState& state) {
    // Destroying a coroutine that isn't suspended is undefined, so Resume does it later.
    if (state.running > 0)
        state.dropped = true;
    else
        state.self.destroy();
}

}  // namespace detail

RoutineHandle::RoutineHandle(Routine started) {
    // A routine that never had to wait leaves the handle empty.
    if (started.state->finished)
        detail::ReportError(*started.state);
    else
        routine = std::make_shared<Routine>(std::move(started));
}

void RoutineHandle::Stop() {
    if (!routine) return;
    Routine stopped = std::move(*routine);  // every copy of the handle sees it as finished
    // The local frees the frame only on return, when this handle is already empty.
    routine.reset();
}

namespace {

/// Waits in order of entering. A place is emptied when its wait dies and closed up in the next step.
struct WaitList {
    std::vector<Wait*> waits;
    size_t count = 0;
};

WaitList& FrameWaits() {
    // Never freed, so a wait that dies during program exit still finds its list.
    static auto& list = *new WaitList;
    return list;
}
WaitList& EndWaits() {
    static auto& list = *new WaitList;
    return list;
}

}  // namespace

Wait::Wait(Until kind, double seconds, std::function<bool()> condition)
    : kind(kind), due(seconds), condition(std::move(condition)) {}

Wait::~Wait() {
    // Null before entering and after a step has taken the wait out.
    if (!waiting) return;
    WaitList& list = kind == Until::EndOfFrame ? EndWaits() : FrameWaits();
    list.waits[place] = nullptr;
    --list.count;
}

void Wait::await_resume() {
    if (error) std::rethrow_exception(error);
}

void Wait::Enter(detail::RoutineState& routine) {
    const Clock& clock = Clock::I();
    entered = clock.frame;
    // Seconds(2) entered at time 10 is due at 12.
    if (kind == Until::Seconds) due += clock.time;
    if (kind == Until::RealSeconds) due += clock.unscaledTime;
    waiting = &routine;
    WaitList& list = kind == Until::EndOfFrame ? EndWaits() : FrameWaits();
    place = list.waits.size();
    list.waits.push_back(this);
    ++list.count;
}

size_t RoutineScheduler::WaitingCount() { return FrameWaits().count + EndWaits().count; }

void RoutineScheduler::StepFrame() {
    const Clock& clock = Clock::I();
    WaitList& list = FrameWaits();
    const auto holds = [&list](size_t place) {
        Wait* wait = list.waits[place];
        auto condition = std::move(wait->condition);  // it may end its own routine, and the wait with it
        // Stays true if the condition throws, so the routine resumes and await_resume rethrows
        // there.
        bool holds = true;
        std::exception_ptr error;
        try {
            holds = condition();
        } catch (...) {
            error = std::current_exception();  // arrives in the routine that waits
        }
        // The wait died inside its condition; it must not be touched.
        if (list.waits[place] != wait) return false;
        wait->condition = std::move(condition);
        wait->error = error;
        return holds;
    };
    const auto isDue = [&](size_t place) {
        const Wait& wait = *list.waits[place];
        if (wait.entered == clock.frame) return false;
        switch (wait.kind) {
            case Wait::Until::Seconds: return clock.time >= wait.due;
            case Wait::Until::RealSeconds: return clock.unscaledTime >= wait.due;
            case Wait::Until::Condition: return holds(place);
            default: return true;
        }
    };
    // Waits added by resumed routines land behind this end and are left for a later step.
    const size_t end = list.waits.size();
    for (size_t i = 0; i < end; ++i) {
        Wait* wait = list.waits[i];
        if (!wait || !isDue(i)) continue;
        // Taken out before the resume, which may destroy the wait; its destructor would otherwise
        // count down again.
        list.waits[i] = nullptr;
        --list.count;
        detail::Resume(*std::exchange(wait->waiting, nullptr));
    }
    size_t kept = 0;
    for (Wait* wait : list.waits)
        if (wait) wait->place = kept, list.waits[kept++] = wait;
    list.waits.resize(kept);
}

void RoutineScheduler::StepEndOfFrame() {
    // Routines that wait for the end of the frame again, from inside this step, wait for the next one.
    WaitList& list = EndWaits();
    const size_t end = list.waits.size();
    for (size_t i = 0; i < end; ++i) {
        Wait* wait = list.waits[i];
        if (!wait) continue;
        list.waits[i] = nullptr;
        --list.count;
        detail::Resume(*std::exchange(wait->waiting, nullptr));
    }
    // The first places are all null by now. Later waits move forward, so with an end of 3, place 4
    // becomes 1.
    list.waits.erase(list.waits.begin(), list.waits.begin() + static_cast<ptrdiff_t>(end));
    for (size_t i = 0; i < list.waits.size(); ++i)
        if (list.waits[i]) list.waits[i]->place = i;
}

}  // namespace engine
