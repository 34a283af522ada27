#include "common/wheel/Wheel.h"

#include "engine/scene/SceneObject.h"

using namespace engine;

namespace CommonGameModule {

int Wheel::SlotAt(float discAngle) const {
    const int passed = static_cast<int>(std::lround(discAngle / Width())) * (clockwise ? 1 : -1);
    const int count = std::max(1, slots);
    return (passed % count + count) % count;
}

SpinPlan::SpinPlan(float startAngle, const std::vector<Stretch>& stretches) {
    float begin = 0, from = startAngle, speed = 0;
    for (size_t i = 0; i < stretches.size(); ++i) {
        const float way = std::abs(stretches[i].angle - from);
        Part part{begin, std::max(stretches[i].seconds, 0.001f), from, stretches[i].angle, speed, 0};
        if (i + 1 == stretches.size() && speed > 0 && way > 0) part.seconds = 2 * way / speed;
        part.acceleration = 2 * (way - speed * part.seconds) / (part.seconds * part.seconds);
        parts.push_back(part);
        begin += part.seconds;
        from = part.to;
        speed += part.acceleration * part.seconds;
    }
}

SpinPlan SpinPlan::Push(float startAngle, float endAngle, float seconds) {
    const float speed = 2 * std::abs(endAngle - startAngle) / seconds;
    SpinPlan plan;
    plan.parts = {{0, seconds, startAngle, endAngle, speed, -speed / seconds}};
    return plan;
}

float SpinPlan::AngleAt(float seconds) const {
    for (const Part& part : parts) {
        const float time = seconds - part.begin;
        if (time >= part.seconds) continue;
        const float way = part.speed * time + part.acceleration * time * time / 2;
        return part.to < part.from ? std::max(part.from - way, part.to) : std::min(part.from + way, part.to);
    }
    return parts.empty() ? 0 : parts.back().to;
}

Tween SpinWheel(SceneObject* disc, const Wheel& wheel, SpinPlan plan, WheelClick click) {
    constexpr float heardApart = 0.05f, heardAlone = 0.15f;
    const float seconds = plan.Seconds();
    return Tween::Run(
               [disc = Ref(disc), wheel, seconds, plan = std::move(plan), click = std::move(click),
                slot = wheel.SlotAt(plan.AngleAt(0)), clicked = -heardApart](float part) mutable {
                   if (!disc) return;
                   const float angle = plan.AngleAt(part * seconds);
                   disc->SetLocalEuler({0, 0, angle});
                   const int now = wheel.SlotAt(angle);
                   if (now == slot || part * seconds - clicked < heardApart) return;
                   slot = now;
                   const float pause = part * seconds - std::exchange(clicked, part * seconds);
                   if (click) click(pause > heardAlone);
               },
               seconds)
        .SetEase(Ease::Linear)
        .Under(disc);
}

Tween SpinWheel(SceneObject* disc, const Wheel& wheel, float toAngle, float seconds, WheelClick click) {
    const float from = disc ? disc->LocalEuler().z : 0;
    return SpinWheel(disc, wheel, SpinPlan::Push(from, toAngle, seconds), std::move(click));
}

}  // namespace CommonGameModule
