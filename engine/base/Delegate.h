#pragma once
#include <functional>
#include <memory>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Object.h"
#include "engine/base/Ref.h"

namespace engine {

namespace detail {

/// Calls with as many of the arguments, from the first on, as the callable takes.
template <class F, class... A>
void CallLeading(F&& call, A&&... args) {
    if constexpr (std::is_invocable_v<F, A...>) {
        std::invoke(std::forward<F>(call), std::forward<A>(args)...);
    } else {
        static_assert(sizeof...(A) > 0, "the listener's parameters don't fit the event");
        auto all = std::forward_as_tuple(std::forward<A>(args)...);
        [&]<size_t... I>(std::index_sequence<I...>) {
            CallLeading(std::forward<F>(call), std::get<I>(std::move(all))...);
        }(std::make_index_sequence<sizeof...(A) - 1>());
    }
}

template <auto Method>
inline char methodTag = 0;  // its address names the method

}  // namespace detail

template <auto Method, class Owner>
struct MethodBinding {
    Owner* owner;
};

/// `Bind<&HomeMenuUI::OnGamePause>(this)`: a callback that can be removed by writing the same again, and that is
/// skipped once its object is destroyed. The method may take fewer arguments than the event gives.
template <auto Method, class Owner>
MethodBinding<Method, Owner> Bind(Owner* owner) {
    return {owner};
}

/// A callback that can be compared: equal for the same object and method. A lambda equals only copies of its Delegate.
template <class... A>
class Delegate {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <auto Method, class Owner>
    Delegate(MethodBinding<Method, Owner> binding)
        : target(const_cast<void*>(static_cast<const void*>(binding.owner))),
          identity(&detail::methodTag<Method>),
          call([](void* target, A... args) {
              detail::CallLeading(
                  [target](auto&&... given) -> decltype(std::invoke(Method, *static_cast<Owner*>(target),
                                                                    std::forward<decltype(given)>(given)...)) {
                      return std::invoke(Method, *static_cast<Owner*>(target), std::forward<decltype(given)>(given)...);
                  },
                  std::forward<A>(args)...);
          }) {
        if constexpr (std::is_base_of_v<Object, Owner>) owner = static_cast<Object*>(binding.owner), owned = true;
    }

    template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, Delegate> &&
                 requires(F f, A... args) { detail::CallLeading(f, args...); } &&
                 !std::is_same_v<std::remove_cvref_t<F>, std::nullptr_t>)
    Delegate(F function) {
        if constexpr (std::is_constructible_v<bool, F> && !std::is_convertible_v<F, bool>)
            if (!static_cast<bool>(function)) return;  // an empty std::function
        auto kept = std::make_shared<F>(std::move(function));
        target = kept.get();
        identity = kept.get();
        closure = std::move(kept);
        call = [](void* target, A... args) { detail::CallLeading(*static_cast<F*>(target), std::forward<A>(args)...); };
    }

    /// A lambda that is skipped once its owner is destroyed.
    template <class F>
    Delegate(Object* owner, F function) : Delegate(std::move(function)) {
        this->owner = owner;
        owned = true;
    }

    /// Does nothing when it is empty or its object is gone. Exceptions pass through; `Event` guards.
    void operator()(A... args) const {
        if (!Alive()) return;
        auto kept = closure;  // the callback may replace the delegate that holds it
        call(target, std::forward<A>(args)...);
    }

    bool Alive() const { return call && (!owned || owner); }
    explicit operator bool() const { return call != nullptr; }
    friend bool operator==(const Delegate& a, const Delegate& b) {
        return a.target == b.target && a.identity == b.identity;
    }

private:
    void* target = nullptr;
    const void* identity = nullptr;
    void (*call)(void*, A...) = nullptr;
    std::shared_ptr<void> closure;
    Ref<Object> owner;
    bool owned = false;
};

/// An ordered list of callbacks. A send calls those that stood in the list when it began; one that throws is logged
/// and the next goes on.
template <class... A>
class Event {
public:
    void Add(Delegate<A...> listener) {
        if (listener) Own().push_back(std::move(listener));
    }
    /// Takes out the first equal one.
    bool Remove(const Delegate<A...>& listener) {
        if (!list) return false;
        auto found = std::find(list->begin(), list->end(), listener);
        if (found == list->end()) return false;
        const auto place = found - list->begin();
        Own().erase(Own().begin() + place);
        return true;
    }
    void Clear() { list = nullptr; }
    bool Has(const Delegate<A...>& listener) const {
        return list && std::find(list->begin(), list->end(), listener) != list->end();
    }
    size_t Count() const { return list ? list->size() : 0; }

    void operator()(A... args) const {
        if (!list) return;
        const auto called = list;
        for (const auto& listener : *called) Guarded("event", [&] { listener(args...); });
    }

private:
    std::vector<Delegate<A...>>& Own() {
        if (!list)
            list = std::make_shared<std::vector<Delegate<A...>>>();
        else if (list.use_count() > 1)
            list = std::make_shared<std::vector<Delegate<A...>>>(*list);
        return *list;
    }
    std::shared_ptr<std::vector<Delegate<A...>>> list;
};

}  // namespace engine
