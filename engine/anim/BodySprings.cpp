#include "engine/anim/BodySprings.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void BodySprings::Forget() { known = false, felt = {}; }

void BodySprings::Kick(Push push) {
    nose.speed += push.nose, lean.speed += push.lean, stretch.speed += push.stretch, height.speed += push.height,
        swing.speed += push.swing;
    rests = false;
}

void BodySprings::OnDisabled() {
    if (!rests) PutBack();
    nose = lean = stretch = height = swing = {};
    rests = true;
    standsFor = 0;
}

void BodySprings::PutBack() {
    if (!held) return;
    held->SetLocalPosition(restPosition);
    held->SetLocalRotation(restRotation);
    held->SetLocalScale(restScale);
    if (tail) tail->SetLocalRotation({});
}

SceneObject* BodySprings::FindBody() const {
    if (body) return body.Get();
    if (held && held->Active()) return held.Get();
    SceneObject* found = nullptr;
    Owner()->Walk([&](SceneObject& at) {
        if (found || !at.ActiveSelf()) return false;
        if (at.Name() == "Body") found = &at;
        return true;
    });
    return found ? found : Owner()->Child(0);
}

/// How the car is pushed, to its right and ahead, in units a second each second.
Vec2 BodySprings::Feel(float delta) {
    const Vec3 position = Owner()->Position(), speed = (position - lastPosition) / delta;
    lastPosition = position;
    constexpr float leap = 60;  // units a second: it was put somewhere else
    if (!std::exchange(known, true) || speed.Length() > leap) {
        felt = {};
        return {};
    }
    // Cars may start and stop from one frame to the next. What the body feels of it takes its time.
    constexpr float most = 90;
    Vec3 change = (speed - felt) / delta;
    if (const float size = change.Length(); size > most) change = change * (most / size);
    felt += change * delta;
    const auto along = [&](Vec3 axis) {
        const float part = Dot(change, axis) * grip;
        return std::abs(part) < 0.5f ? 0 : part;  // an even drive isn't quite even in numbers
    };
    return {along(Owner()->Right()), along(Owner()->Forward())};
}

void BodySprings::OnLateUpdate() {
    const float delta = Clock::I().delta;
    if (delta <= 0) return;
    SceneObject* part = FindBody();
    if (!part) return;
    if (held != part) {
        if (!rests) PutBack();  // a model that was changed for another may come back
        held = part;
        restPosition = part->LocalPosition(), restRotation = part->LocalRotation(), restScale = part->LocalScale();
    }
    const auto [side, ahead] = Feel(delta);
    rests = rests && side == 0 && ahead == 0;
    if (rests) return;
    if (standsFor > 0) {
        standsFor -= delta;
        return;
    }

    const float calm = 1 / weight;
    const auto upTo = [](float most, float value) { return std::clamp(value, -most, most); };
    const int steps = std::max(4, int(std::ceil(delta * 240)));  // springs this stiff would blow up in longer ones
    for (int i = 0; i < steps; ++i) {
        const float part = delta / float(steps);
        nose.Step(upTo(6, -0.11f * ahead * calm), 4.2f * calm, 0.32f, part);
        lean.Step(upTo(16, 0.2f * side * calm), 3.6f * calm, 0.3f, part);
        stretch.Step(upTo(0.05f, 0.0011f * ahead), 5 * calm, 0.35f, part);
        swing.Step(upTo(20, 0.25f * side) * tailSwing, 2.6f, 0.42f, part);
        height.Step(0, 5 * calm, 0.3f, part);
    }
    rests =
        side == 0 && ahead == 0 && nose.Rests() && lean.Rests() && stretch.Rests() && height.Rests() && swing.Rests();
    if (rests) nose = lean = stretch = height = swing = {};
    Show();
}

void BodySprings::Show() {
    const float far = std::max(1 + stretch.value, 0.2f), high = std::max(1 + height.value, 0.2f);
    // Its volume stays: longer is narrower, lower is wider.
    const float wide = 1 - height.value * 0.5f;
    held->SetLocalScale(restScale * Vec3((1 - stretch.value * 0.4f) * wide, high, far * wide));
    held->SetLocalRotation(Quat::Euler(nose.value, tail ? 0 : swing.value, lean.value) * restRotation);
    if (tail) tail->SetLocalRotation(Quat::Euler(0, swing.value, 0));
    // Tipped, it stands on an edge instead of sinking into the road.
    const float up =
        std::abs(std::sin(ToRadians(nose.value))) * length * 0.2f + std::abs(std::sin(ToRadians(lean.value))) * 0.2f;
    held->SetLocalPosition(restPosition + Vec3(0, up, 0));
}

}  // namespace engine
