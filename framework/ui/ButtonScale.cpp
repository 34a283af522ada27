#include "framework/ui/ButtonScale.h"

#include "engine/canvas/Button.h"
#include "engine/tween/Tween.h"

namespace GameFramework {

namespace {
constexpr float hoverScale = 1, pressedScale = 0.8f;
}

void ButtonScale::SetUp() {
    if (isStarted) return;
    isStarted = true;
    if (!tweenTarget) tweenTarget = Owner();
    baseScale = tweenTarget->LocalScale();
}

void ButtonScale::OnPress(PointerEvent&) {
    if (auto* control = Owner()->Get<Touchable>()) showPressed = control->interactable;
    if (!IsRepeating) ApplyPress(true);
}

void ButtonScale::OnRelease(PointerEvent&) {
    if (!IsRepeating) ApplyPress(false);
}

/// Hidden while it was pressed: it won't hear of the release, and must not come back small.
void ButtonScale::OnDisabled() {
    if (std::exchange(isPressed, false) && showPressed && tweenTarget && tweenTarget->LocalScale() == written)
        tweenTarget->SetLocalScale(baseScale);
}

void ButtonScale::ApplyHover(bool isOver) {
    if (!EnabledSelf() || !showHover || isPressed) return;
    SetUp();
    Scale(isOver, isOver ? baseScale * hoverScale : baseScale, hoverDuration);
}

void ButtonScale::ApplyPress(bool isDown) {
    isPressed = isDown;
    if (!EnabledSelf() || !showPressed) return;
    SetUp();
    const float rest = Pointers::Selected() == Owner() ? hoverScale : 1;
    Scale(isDown, baseScale * (isDown ? pressedScale : rest), pressedDuration);
}

void ButtonScale::OnHold() {
    if (!IsRepeating || !holdReady) return;
    SetUp();
    holdReady = false;
    Scale(true, Vec3::One() * pressedScale, 0.05f, [this] {
        Scale(false, Vec3::One() * hoverScale, 0.05f, [this] { holdReady = true; });
    });
}

void ButtonScale::Scale(bool begins, Vec3 to, float seconds, std::function<void()> done) {
    if (!tweenTarget) return;
    if (begins) written = tweenTarget->LocalScale();
    const auto set = [this](Vec3 scale) {
        if (tweenTarget && tweenTarget->LocalScale() == written) tweenTarget->SetLocalScale(written = scale);
    };
    Tween::To([this] { return written; }, set, to, seconds)
        .SetEase(Ease::InOutQuad)
        .Under(this)
        .OnComplete(std::move(done));
}

}  // namespace GameFramework
