#include "games/drawline/play/cars/CarView.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "games/drawline/play/cars/Car.h"

namespace Proj_Quib {

namespace {

constexpr float dropIn = 0.11f, dropFrom = 0.8f;  // seconds, height

/// A hop of that height, begun and ended at these seconds.
float Arc(float at, float begin, float end, float top) {
    const float part = Clamp01((at - begin) / (end - begin));
    return 4 * top * part * (1 - part);
}

}  // namespace

void CarView::OnCreated() {
    car = Owner()->GetAbove<Car>(true);
    if (!car) return;  // only a picture of one
    body = Owner()->FindDeep("Body");
    antenna = Owner()->FindDeep("Antenna");
    if (body) bodyScale = body->LocalScale(), bodyPlace = body->LocalPosition(), bodyTurn = body->LocalRotation();
    if (antenna) antennaTurn = antenna->LocalRotation();
    for (const char* name : {"EyeLeft", "EyeRight"}) {
        SceneObject* eye = Owner()->FindDeep(name);
        SceneObject* pupil = eye ? eye->FindDeep("Pupil") : nullptr;
        if (!pupil) continue;
        eyes.emplace_back(eye), pupils.emplace_back(pupil);
        pupilRest = pupil->LocalPosition();
    }
    for (const char* name : {"WheelBack", "WheelFront"}) {
        SceneObject *seen = Owner()->FindDeep(name), *real = car ? car->Owner()->Find(name) : nullptr;
        if (seen && real) wheels.push_back({seen, real, seen->LocalPosition()});
    }
    if (body) body->SetLocalPosition(bodyPlace + Vec3(0, dropFrom, 0));
    clock = Random::I().Range(0.f, 1.6f);  // cars don't breathe in step
    smile = Owner()->FindDeep("Mouth"), fear = Owner()->FindDeep("MouthO"), laugh = Owner()->FindDeep("MouthLaugh");
    for (SceneObject* mouth : {fear.Get(), laugh.Get()}) {
        if (!smile || !mouth) continue;
        mouth->SetParent(smile->Parent(), Keep::Local);
        mouth->SetLocalPosition(smile->LocalPosition());
    }
}

bool CarView::LooksLeft() const { return car->Owner()->LocalScale().x > 0; }

void CarView::OnLateUpdate() {
    if (!car || !car->rig() || !body) return;
    const float seconds = Clock::I().delta;
    if (seconds <= 0) return;
    clock += seconds * Input::Pace();  // it holds its breath while nobody is there
    Hop(seconds);
    Feel(seconds);
    TurnWheels(seconds);
    Look(seconds);
}

/// It drops into the level, stands on the line and not in it, and jumps for joy.
void CarView::Hop(float seconds) {
    const auto passes = [seconds](float& at, float beat) { return at < beat && at + seconds >= beat; };
    if (passes(age, dropIn)) Kick(7);
    age += seconds;
    if (cheering >= 0) {
        for (const auto& [beat, squash] : {std::pair(0.24f, 3.5f), {0.63f, 6.5f}, {0.85f, 4.f}})
            if (passes(cheering, beat)) Kick(squash);
        cheering += seconds;
    }
    raised += ((onLine ? 0.08f : 0) - raised) * std::min(1.f, seconds * 15);
    const float hop = Arc(cheering, 0.33f, 0.63f, 0.45f) + Arc(cheering, 0.65f, 0.85f, 0.18f);
    body->SetLocalPosition(bodyPlace + Vec3(0, dropFrom * std::max(0.f, 1 - age / dropIn) + raised + hop, 0));
}

void CarView::Feel(float seconds) {
    const Vec2 velocity = car->rig()->Velocity();
    const float speed = LooksLeft() ? -velocity.x : velocity.x;
    const float pull = std::clamp((speed - lastSpeed) / seconds, -14.f, 14.f);
    lastSpeed += (speed - lastSpeed) * std::min(1.f, seconds * 12);
    if (velocity.y - upSpeed > 1) Kick(0.8f * (velocity.y - upSpeed));  // lands
    upSpeed = velocity.y;
    const bool waits = std::abs(speed) < 0.05f;
    const float breath = waits ? 0.016f * std::sin(clock * 2 * Pi / 1.6f) : 0;
    constexpr float slice = 1.f / 240;
    for (float left = std::min(seconds, 0.1f); left > 0; left -= slice) {
        const float step = std::min(left, slice);
        height.Step(breath, 4.5f, 0.3f, step);
        nose.Step(std::clamp(0.65f * pull, -8.f, 9.f), 3.2f, 0.4f, step);
        whip.Step(std::clamp(2 * pull + 3 * speed, -50.f, 50.f), 3.4f, 0.16f, step);
    }
    const float squash = std::clamp(-height.value, -0.14f, 0.2f);
    body->SetLocalScale(bodyScale * Vec3(1 + 0.6f * squash, 1 - squash, 1 + 0.6f * squash));
    body->SetLocalRotation(Quat::AngleAxis(nose.value, {0, 0, 1}) * bodyTurn);
    if (antenna) antenna->SetLocalRotation(Quat::AngleAxis(whip.value, {0, 0, 1}) * antennaTurn);
}

void CarView::TurnWheels(float seconds) {
    for (Wheel& wheel : wheels) {
        const auto* real = wheel.real ? wheel.real->Get<Body2D>() : nullptr;
        if (!real || !wheel.seen) continue;
        const float spin = real->Spin() - car->rig()->Spin();  // counter-clockwise, as the level sees it
        wheel.turned = WrapDegrees(wheel.turned + (LooksLeft() ? -spin : spin) * seconds);
        wheel.seen->SetLocalRotation(Quat::AngleAxis(wheel.turned, {0, 0, 1}));
        const float sunk = std::clamp(wheel.real->LocalPosition().y - 0.375f, -0.12f, 0.12f);
        wheel.seen->SetLocalPosition(wheel.rest + Vec3(0, sunk, 0));
    }
}

/// At the pencil, else a little about.
void CarView::Look(float seconds) {
    Vec2 at{0.25f * std::sin(clock * 0.7f), 0.15f * std::sin(clock * 0.43f)};
    if (gaze) {
        const Vec2 way = *gaze - Vec2(Owner()->Position()) - Vec2(0, 1);
        at = way.Normalized();
        if (LooksLeft()) at.x = -at.x;
    }
    constexpr float slice = 1.f / 240;
    if (clock > nextBlink + 0.2f) nextBlink = clock + Random::I().Range(3.f, 5.f);
    const float open = clock > nextBlink && clock < nextBlink + 0.1f && Input::Pace() > 0 ? 0.1f : 1.f;
    for (float left = std::min(seconds, 0.1f); left > 0; left -= slice) {
        const float step = std::min(left, slice);
        lookX.Step(at.x, 6, 0.85f, step);
        lookY.Step(at.y, 6, 0.85f, step);
        lid.Step(open - 1, 8, 0.9f, step);
    }
    fright -= seconds;
    const bool afraid = fright > 0;
    if (afraid) lookY.value = -1;
    const bool happy = cheering >= 0;
    for (const auto& [mouth, shown] :
         {std::pair(&fear, afraid), {&laugh, happy && !afraid}, {&smile, !happy && !afraid}})
        if (*mouth) (*mouth)->SetActive(shown);
    for (size_t i = 0; i < pupils.size(); ++i) {
        if (pupils[i]) pupils[i]->SetLocalScale(afraid ? 0.72f : 1.f);
        if (pupils[i])
            pupils[i]->SetLocalPosition(pupilRest +
                                        Vec3(0.03f * lookX.value, 0.08f * lookY.value, -0.05f * lookX.value));
        if (eyes[i]) eyes[i]->SetLocalScale(Vec3(1, std::max(0.1f, 1 + lid.value), 1) * (afraid ? 1.16f : 1.f));
    }
}

}  // namespace Proj_Quib
