#pragma once
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

class Routine;
class RoutineHandle;

/// Whether the scope under which something was started still goes on. Default: unbound, never ends.
class Lifetime {
public:
    Lifetime() = default;
    bool Over() const { return bound && state.expired(); }

private:
    friend class Scope;
    explicit Lifetime(std::weak_ptr<void> state) : state(std::move(state)), bound(true) {}
    std::weak_ptr<void> state;
    bool bound = false;
};

/// Callbacks, timers, tweens, routines and loads started through a scope end with it, silently.
/// Every `Object` has one. What must finish although its window closes belongs to the scope of the service that
/// owns that duty.
class Scope {
public:
    Scope() = default;
    ~Scope();
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

    /// Ends all that was started so far; what is started later lives until the next `End`.
    void End();

    /// Ends for good: what is started from now on doesn't go on either. Done when the owner is destroyed.
    void Close();

    /// To hand to a scheduler, which asks `Over()` before each call.
    Lifetime Token();

    /// Runs the routine up to its first wait inside the call (it has begun already) and keeps it going.
    RoutineHandle Start(Routine routine);

    /// The same callable, but doing nothing once the scope has ended.
    template <class F>
    auto Guard(F call) {
        return [token = Token(), call = std::move(call)](auto&&... args) mutable {
            if (!token.Over()) call(std::forward<decltype(args)>(args)...);
        };
    }

private:
    struct State;
    std::shared_ptr<State> state;
    bool closed = false;
};

}  // namespace engine
