/*
 * Ties routines and lifetime tokens to one shared state, made on first use. Tokens watch it
 * weakly, so letting go of it ends them together. End does that first and then stops the routines.
 */
#include "engine/base/Scope.h"

#include "engine/base/Routine.h"

namespace engine {

struct Scope::State {
    std::vector<RoutineHandle> routines;
    size_t sweepAt = 8;  // finished routines are dropped when the list has doubled
};

Scope::~Scope() { End(); }

void Scope::End() {
    auto ended = std::exchange(state, nullptr);  // tokens read as over before any routine's locals are freed
    if (!ended) return;
    // Moved out so that the state can die before the loop runs.
    auto routines = std::move(ended->routines);
    ended.reset();
    for (RoutineHandle& routine : routines) routine.Stop();
}

void Scope::Close() {
    closed = true;
    End();
}

Lifetime Scope::Token() {
    // Bound to nothing, so it reads as over from the start.
    if (closed) return Lifetime(std::weak_ptr<void>());
    if (!state) state = std::make_shared<State>();
    return Lifetime(state);
}

RoutineHandle Scope::Start(Routine routine) {
    RoutineHandle handle(std::move(routine));
    if (closed) {
        handle.Stop();
    } else if (handle.Running()) {
        if (!state) state = std::make_shared<State>();
        auto& routines = state->routines;
        if (routines.size() >= state->sweepAt) {
            std::erase_if(routines, [](const RoutineHandle& each) { return !each.Running(); });
            // With 10 of 16 still running, the next sweep comes at 20.
            state->sweepAt = std::max<size_t>(8, routines.size() * 2);
        }
        routines.push_back(handle);
    }
    return handle;
}

}  // namespace engine
