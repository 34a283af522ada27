/*
 * Swings a fridge door, slides a cabinet mirror and moves the face that reacts to them. Closing
 * waits a moment before the real movement starts, while Shut cancels whatever is pending and
 * closes at once. The face's larger motions share one tween and one resting position: Begin
 * records the position, Pose places the body relative to it, and the end of each motion returns
 * there. The eyes run on timers of their own.
 */
#include "games/packing/fridge/Doors.h"

#include "engine/base/Random.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/packing/data/Messages.h"
#include "games/packing/fridge/Feel.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"

namespace Proj_Sarn {

namespace {

/// The seal gives first, then the door swings and comes to rest a little late.
float OpenCurve(float seconds) {
    // The curves read their input as seconds, which holds because the tweens using them last 1.
    // The first 0.07 give 5 percent, about 9 of 179 degrees; the swing runs from 0.09 to 0.51. The
    // last factor fades the wobble from 0.75 on, so that the end is exactly 1.
    if (seconds < 0.09f) return 0.05f * EaseAt(Ease::OutQuad, Clamp01(seconds / 0.07f));
    const float swing = EaseAt(Ease::InOutSine, Clamp01((seconds - 0.09f) / 0.42f));
    return 0.05f + 0.95f * swing + Feel::Wobble(0.06f, 1.7f, 0.2f, seconds - 0.45f) * Clamp01((1 - seconds) * 4);
}
/// Falls shut, and rebounds once.
float CloseCurve(float seconds) {
    return seconds < 0.55f ? EaseAt(Ease::InQuad, seconds / 0.55f) : 1 - Feel::Arc(0.045f, (seconds - 0.55f) / 0.2f);
}

/// All is packed: there is time for a look at it before the door falls shut.
constexpr float lastLook = 0.45f;

void DoorOpens() { GameFramework::MsgDispatcher::SendMessage(Msg::PutOutGridGuide); }

void Show(SceneObject* part, Vec3 degrees) {
    if (part) part->SetLocalEuler(degrees);
}

}  // namespace

// --- fridge ---

void FridgeAni::OpenFridge() {
    if (FridegDoor) {
        Tween::StopAll(FridegDoor.Get());
        RotateLocalTo(FridegDoor.Get(), openDoorRot, 1, Turn::Full).SetEase(&OpenCurve);
    }
    if (auto* face = Owner()->GetBelow<FurnitureFace>()) face->ShutEyes(0.12f);
    DoorOpens();
    AudioHelp::PlayKaimenAudio();
}

void FridgeAni::CloseFridge() {
    // Bound to this component, so that Shut can still cancel the fall during the wait.
    Tween::Call([this] { FallShut(); }, lastLook).Under(this);
}

void FridgeAni::FallShut() {
    if (FridegDoor) {
        Tween::StopAll(FridegDoor.Get());
        // The fall is computed from the fully open angle, so the door has to start there even if
        // it was still opening.
        FridegDoor->SetLocalEuler(openDoorRot);
        // Back the way it came, not round the other side.
        Tween::Run(
            [door = FridegDoor, from = openDoorRot](float part) {
                if (door) door->SetLocalEuler(from * (1 - part));
            },
            1)
            .SetEase(&CloseCurve)
            .Under(FridegDoor.Get())
            .OnComplete([door = FridegDoor] { Show(door.Get(), {}); });
    }
    if (auto* face = Owner()->GetBelow<FurnitureFace>()) face->Cheer();
    AudioHelp::PlayGuanmenAudio();
}

void FridgeAni::Shut() {
    // Stops the waiting call; the next line stops a door already in motion. Without both, the door
    // could still move after being closed.
    Tween::StopAll(this);
    Tween::StopAll(FridegDoor.Get());
    Show(FridegDoor.Get(), {});
}

// --- cabinet ---

void CabinetAni::OpenMirror() {
    if (Mirror) {
        Tween::StopAll(Mirror.Get());
        MoveLocalTo(Mirror.Get(), openMirrorPos, 1).SetEase(&OpenCurve);
    }
    if (auto* face = Owner()->GetBelow<FurnitureFace>()) face->ShutEyes(0.12f);
    DoorOpens();
    AudioHelp::PlayHZPKaimenAudio();
}

void CabinetAni::CloseMirror() {
    Tween::Call([this] { SlideShut(); }, lastLook).Under(this);
}

void CabinetAni::SlideShut() {
    if (Mirror) {
        Tween::StopAll(Mirror.Get());
        // Unlike the fridge door, the mirror starts from wherever it is now.
        MoveLocalTo(Mirror.Get(), {}, 1).SetEase(&CloseCurve);
    }
    if (auto* face = Owner()->GetBelow<FurnitureFace>()) face->Cheer();
    AudioHelp::PlayHZPGuanmenAudio();
}

void CabinetAni::Shut() {
    Tween::StopAll(this);
    if (!Mirror) return;
    Tween::StopAll(Mirror.Get());
    Mirror->SetLocalEuler(closedMirrorRot);
    Mirror->SetLocalPosition({});
}

// --- face ---

void FurnitureFace::OnEnabled() {
    // The left eye's size serves for both. It has to be read while the eyes are open, which is why
    // OnDisabled opens them again.
    if (leftEye) eyeSize = leftEye->LocalScale();
    StartRoutine(Blink());
}

void FurnitureFace::OnDisabled() {
    // Must come before the stop, which would leave the body in the middle of its motion.
    if (motion.Alive()) Pose(0, {}, Vec3::One());
    Tween::StopAll(this);
    for (const auto& eye : {leftEye, rightEye})
        if (eye) eye->SetLocalScale(eyeSize);
}

Routine FurnitureFace::Blink() {
    for (;;) {
        co_await Seconds(Random::I().Range(2.5f, 5.f));
        ShutEyes(0.1f);
    }
}

void FurnitureFace::ShutEyes(float seconds) {
    for (const auto& eye : {leftEye, rightEye})
        if (eye) {
            // Taken from the stored size, not the present one, so that repeated calls don't
            // flatten the eye further.
            eye->SetLocalScale({eyeSize.x, eyeSize.y * 0.12f, eyeSize.z});
            Tween::Call(
                [eye, open = eyeSize] {
                    if (eye) eye->SetLocalScale(open);
                },
                seconds)
                .Under(this);
        }
}

void FurnitureFace::Begin() {
    // Back to rest before measuring, or an interrupted jump would become the new resting position.
    if (motion.Alive()) Pose(0, {}, Vec3::One());
    motion.Stop();
    rest = Owner()->LocalPosition();
}

void FurnitureFace::Pose(float lift, Vec3 degrees, Vec3 size) {
    const Quat turn = Quat::Euler(degrees);
    // Keeps the point middle in place while the body turns or stretches. With middle x 2 and width
    // 1.1, the origin moves by 2 - 2.2 = -0.2, and the middle stays at 2.
    Owner()->SetLocalPosition(rest + middle + Vec3(0, lift, 0) - turn * (middle * size));
    Owner()->SetLocalRotation(turn);
    Owner()->SetLocalScale(size);
}

void FurnitureFace::Nod() {
    // A nod never interrupts another motion, whereas Arrive and Cheer do so through Begin.
    if (motion.Alive()) return;
    ShutEyes(0.12f);
    Begin();
    motion = Feel::Play(this, 0.6f, [this](float time) {
        Pose(0, {Feel::Wobble(0.7f, 2.8f, 0.2f, time), 0, 0}, Vec3::One());
    });
    motion.OnComplete([this] { Pose(0, {}, Vec3::One()); });
}

void FurnitureFace::Arrive() {
    constexpr float height = 7, fall = 0.3f;
    Begin();
    const auto step = [this](float time) {
        const float part = Clamp01(time / fall);
        Pose(height * (1 - part * part), {}, Feel::Squash(Feel::Wobble(-0.07f, 3.2f, 0.12f, time - fall)));
    };
    // Lifts it at once, before the tween first runs. Halfway through the fall, at 0.15 seconds, it
    // is still at 7 * 0.75 = 5.25.
    step(0);
    motion = Feel::Play(this, 0.75f, step).OnComplete([this] { Pose(0, {}, Vec3::One()); });
    ShutEyes(fall + 0.1f);
    Tween::Call(
        [this] {
            AudioHelp::PlayFangruAudio();
            if (MoveControl* board = MoveControl::Instance())
                board->Puff(Owner()->ToWorld({middle.x, -0.8f, -0.6f}), 8);
        },
        fall)
        .Under(this);
}

void FurnitureFace::Cheer() {
    Begin();
    // The door has slammed by then.
    motion = Feel::Play(this, 1.9f, [this](float time) {
        // The jump lasts from 0.66 to 1 second, after CloseCurve has shut the door at 0.55. The
        // landing wobble starts at 1.
        const float jump = (time - 0.66f) / 0.34f;
        const float tilt = jump > 0 && jump < 1 ? 3 * std::sin(2 * Pi * jump) : 0;
        Pose(Feel::Arc(0.62f, jump), {0, 0, tilt}, Feel::Squash(Feel::Wobble(-0.09f, 3.2f, 0.14f, time - 1)));
    });
    motion.OnComplete([this] { Pose(0, {}, Vec3::One()); });
    Tween::Call(
        [this] {
            ShutEyes(0.7f);
            AudioHelp::PlayLaughAudio();
        },
        0.62f)
        .Under(this);
}

}  // namespace Proj_Sarn
