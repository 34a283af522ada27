#pragma once
#include "engine/tween/Tween.h"

// A wheel of fortune: a disc with equal slots that turns clockwise and stops with one of them under its pointer. Which
// one is drawn before it turns, by weight (`RandomHelper::GetRandomWeight`) among the slots that are still to be had.
//
//     SpinWheel(disc, wheel, wheel.StopAngle(drawn, turns), 3, &PlayClick).OnComplete([this] { ... });
namespace CommonGameModule {

struct Wheel {
    int slots = 8;
    bool clockwise = false;  // where slot 1 lies, seen from slot 0

    /// How far a slot's item is turned on the disc, in degrees. On a disc at rest, slot 0 is under the pointer.
    float SlotAngle(int slot) const { return static_cast<float>(slot) * Width() * (clockwise ? -1.f : 1.f); }
    /// How far the disc is turned when this slot is under the pointer, after so many whole turns.
    float StopAngle(int slot, int turns = 0) const { return -SlotAngle(slot) - 360.f * static_cast<float>(turns); }
    /// What is under the pointer of a disc that is turned so far.
    int SlotAt(float discAngle) const;
    float Width() const { return 360.f / static_cast<float>(std::max(1, slots)); }
};

/// Where the disc is while it spins: stretches of even acceleration, at rest before the first and after the last.
class SpinPlan {
public:
    struct Stretch {
        float seconds;
        float angle;  // of the disc at its end; it turns towards lower ones
    };
    /// Where the last stretch begins with speed, it takes as long as an even braking needs.
    SpinPlan(float startAngle, const std::vector<Stretch>& stretches);
    /// Pushed off by hand: fast at once, then ever slower.
    static SpinPlan Push(float startAngle, float endAngle, float seconds);

    float Seconds() const { return parts.empty() ? 0 : parts.back().begin + parts.back().seconds; }
    float AngleAt(float seconds) const;

private:
    struct Part {
        float begin, seconds, from, to, speed, acceleration;
    };
    SpinPlan() = default;
    std::vector<Part> parts;
};

/// Those that follow each other fast are a rattle, which is to be softer than the last ones, each heard alone.
using WheelClick = std::function<void(bool alone)>;
/// Turns the disc and calls `click` for each slot that passes the pointer; where they pass too fast to be heard apart,
/// for some of them. On scaled time, like all tweens, unless told otherwise.
engine::Tween SpinWheel(engine::SceneObject* disc, const Wheel& wheel, SpinPlan plan, WheelClick click = {});
/// A push that ends at this angle.
engine::Tween SpinWheel(engine::SceneObject* disc, const Wheel& wheel, float toAngle, float seconds,
                        WheelClick click = {});

}  // namespace CommonGameModule
