#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/Scope.h"

namespace engine {

namespace detail {

/// What the scheduler and other routines know of a running coroutine.
struct RoutineState {
    std::coroutine_handle<> self;
    RoutineState* waiter = nullptr;  // the routine that awaits this one
    std::exception_ptr error;
    int running = 0;  // resumes of this one or of what it awaits that stand on the stack
    bool finished = false;
    bool dropped = false;  // nobody wants it any more; freed as soon as it doesn't run

    RoutineState* Root();
};

/// Goes on with a waiting coroutine; frees it afterwards if it was stopped meanwhile.
void Resume(RoutineState& state);
/// Stops and frees, at once or when the running step is left.
void Drop(RoutineState& state);

struct FinalStep {
    bool await_ready() const noexcept { return false; }
    template <class P>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<P> done) const noexcept {
        RoutineState& state = done.promise().state;
        state.finished = true;
        if (RoutineState* waiter = state.waiter) return waiter->self;
        return std::noop_coroutine();
    }
    void await_resume() const noexcept {}
};

template <class P>
struct PromiseBase {
    RoutineState state;
    PromiseBase() { state.self = std::coroutine_handle<P>::from_promise(static_cast<P&>(*this)); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    FinalStep final_suspend() noexcept { return {}; }
    void unhandled_exception() { state.error = std::current_exception(); }
};

}  // namespace detail

/// A coroutine with a result. It runs at once up to its first wait; `co_await` it for the result (an exception
/// inside arrives there). Dropping it stops it.
///
/// Write routines as member or free functions with parameters by value, never as capturing lambdas.
template <class T>
class [[nodiscard]] Task {
public:
    struct promise_type : detail::PromiseBase<promise_type> {
        std::optional<T> value;
        Task get_return_object() { return Task(&this->state, this); }
        template <class U>
        void return_value(U&& result) {
            value.emplace(std::forward<U>(result));
        }
    };

    Task(Task&& other) noexcept : state(std::exchange(other.state, nullptr)), promise(other.promise) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(state, other.state);
        std::swap(promise, other.promise);
        return *this;
    }
    ~Task() {
        if (state) detail::Drop(*state);
    }

    bool Finished() const { return state && state->finished; }

    bool await_ready() const { return state->finished; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> waiter) {
        state->waiter = &waiter.promise().state;
    }
    T await_resume() {
        if (state->error) std::rethrow_exception(state->error);
        return std::move(*promise->value);
    }

private:
    Task(detail::RoutineState* state, promise_type* promise) : state(state), promise(promise) {}
    detail::RoutineState* state;
    promise_type* promise;
};

/// A coroutine without a result; start it with `scope.Start(...)` or a component's `StartRoutine`, or await it.
class [[nodiscard]] Routine {
public:
    struct promise_type : detail::PromiseBase<promise_type> {
        Routine get_return_object() { return Routine(&state); }
        void return_void() {}
    };

    Routine(Routine&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(state, other.state);
        return *this;
    }
    ~Routine() {
        if (state) detail::Drop(*state);
    }

    bool Finished() const { return !state || state->finished; }

    bool await_ready() const { return state->finished; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> waiter) {
        state->waiter = &waiter.promise().state;
    }
    void await_resume() {
        if (state->error) std::rethrow_exception(state->error);
    }

private:
    friend class RoutineHandle;
    explicit Routine(detail::RoutineState* state) : state(state) {}
    detail::RoutineState* state;
};

/// To stop a started routine by hand. Copies name the same routine; letting go of them doesn't stop it.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(Routine routine);
    bool Running() const { return routine && !routine->Finished(); }
    /// Does nothing when the routine has finished or was stopped. Safe from inside the routine itself.
    void Stop();

private:
    std::shared_ptr<Routine> routine;
};

/// What `co_await NextFrame()` and its like give. A wait that is destroyed with its routine is forgotten.
class Wait {
public:
    enum class Until : uint8_t { NextFrame, EndOfFrame, Seconds, RealSeconds, Condition };

    explicit Wait(Until kind, double seconds = 0, std::function<bool()> condition = {});
    Wait(const Wait&) = delete;
    ~Wait();

    bool await_ready() const { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> routine) {
        Enter(routine.promise().state);
    }
    void await_resume();

private:
    friend class RoutineScheduler;
    void Enter(detail::RoutineState& routine);

    Until kind;
    double due;  // seconds to wait, then the moment in the clock of its kind
    int64_t entered = 0;
    std::function<bool()> condition;
    std::exception_ptr error;
    detail::RoutineState* waiting = nullptr;
    size_t place = 0;
};

inline Wait NextFrame() { return Wait(Wait::Until::NextFrame); }
inline Wait EndOfFrame() { return Wait(Wait::Until::EndOfFrame); }
/// In scaled time: stands still while the time scale is 0.
inline Wait Seconds(double seconds) { return Wait(Wait::Until::Seconds, seconds); }
inline Wait RealSeconds(double seconds) { return Wait(Wait::Until::RealSeconds, seconds); }
inline Wait Until(std::function<bool()> condition) { return Wait(Wait::Until::Condition, 0, std::move(condition)); }

/// The frame loop steps the waiting routines here, in the order in which they began to wait.
class RoutineScheduler {
public:
    /// Due waits, conditions and next-frame routines that began to wait in an earlier frame.
    static void StepFrame();
    static void StepEndOfFrame();
    static size_t WaitingCount();
};

/// A result that arrives later, once: what a load or a request hands out. Copies share it.
/// `Set` goes on with the waiting routines inside the call.
template <class T>
class Later {
public:
    void Set(T value) const {
        if (shared->value) return;
        auto kept = shared;  // a resumed routine may let go of the last copy
        kept->value = std::move(value);
        while (!kept->waiting.empty()) {
            detail::RoutineState* routine = kept->waiting.front()->routine;
            kept->waiting.erase(kept->waiting.begin());
            detail::Resume(*routine);
        }
    }
    bool Ready() const { return shared->value.has_value(); }
    const T& Value() const { return *shared->value; }

    auto operator co_await() const { return Waiter(shared); }

private:
    struct Waiter;
    struct Shared {
        std::optional<T> value;
        std::vector<Waiter*> waiting;
    };
    struct Waiter {
        explicit Waiter(std::shared_ptr<Shared> shared) : shared(std::move(shared)) {}
        Waiter(const Waiter&) = delete;
        ~Waiter() { std::erase(shared->waiting, this); }
        bool await_ready() const { return shared->value.has_value(); }
        template <class P>
        void await_suspend(std::coroutine_handle<P> waiting) {
            routine = &waiting.promise().state;
            shared->waiting.push_back(this);
        }
        T await_resume() const { return *shared->value; }
        std::shared_ptr<Shared> shared;
        detail::RoutineState* routine = nullptr;
    };
    std::shared_ptr<Shared> shared = std::make_shared<Shared>();
};

}  // namespace engine
