#pragma once
#include "engine/tween/Tween.h"

namespace engine {

/// What a tween does to its value. Only called while the tween's target exists.
struct Tween::Motion {
    virtual ~Motion() = default;
    /// Reads the start value; once, when the tween begins, and again after `ChangeEnd`.
    virtual void Begin() {}
    /// The eased part of the way, 0 to 1 and beyond where the ease swings over. `laps`: whole ways to add before it.
    virtual void Apply(float part, int laps) = 0;
    /// Before the next round of a loop, and before a restart: what lies below a sequence goes back to its beginning.
    virtual void Rewind(Loop /*loop*/) {}
    /// Into the round before, while a sequence around it runs backwards.
    virtual void ToEnd() {}
    /// Swaps the ends: from the given value to the current one.
    virtual void TurnRound() {}
    virtual void ChangeEnd(Vec3 /*end*/) {}
    /// The tween was stopped by one of its own callbacks: what lies below a sequence stops, too.
    virtual void Interrupt() {}
    bool relative = false;
    bool quiet = false;  // jumping to the end: the calls inside are left out
};

/// A value with a getter and a setter.
template <class T, class Get, class Set>
struct ValueMotion final : Tween::Motion {
    ValueMotion(Get get, Set set, T end) : get(std::move(get)), set(std::move(set)), end(end) {}
    void Begin() override {
        if (turned) return;
        start = get();
        way = relative ? end : Minus(end, start);
    }
    void Apply(float part, int laps) override { set(Plus(start, way, part + static_cast<float>(laps))); }
    void TurnRound() override {
        const T current = get();
        start = relative ? Plus(current, end, 1) : end;
        way = Minus(current, start);
        turned = true;
        set(start);
    }
    void ChangeEnd(Vec3 to) override {
        turned = relative = false;
        if constexpr (std::is_same_v<T, float>)
            end = to.x;
        else if constexpr (std::is_same_v<T, Color>)
            end = {to.x, to.y, to.z, end.a};
        else
            end = T(to);
    }

private:
    static T Minus(const T& a, const T& b) {
        if constexpr (std::is_same_v<T, Color>)
            return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a};
        else
            return a - b;
    }
    static T Plus(const T& a, const T& way, float times) {
        if constexpr (std::is_same_v<T, Color>)
            return {a.r + way.r * times, a.g + way.g * times, a.b + way.b * times, a.a + way.a * times};
        else
            return a + way * times;
    }
    Get get;
    Set set;
    T start{}, way{}, end;
    bool turned = false;
};

template <class T, class Get, class Set>
Tween MakeValueTween(Object* target, Get get, Set set, T end, float seconds) {
    return Tween::Make(target, std::make_unique<ValueMotion<T, Get, Set>>(std::move(get), std::move(set), end),
                       seconds);
}

}  // namespace engine
