#include "framework/ui/ButtonScale.h"

#include "engine/canvas/Button.h"
#include "engine/tween/Tween.h"
#include "framework/ui/EventListener.h"

namespace GameFramework {

namespace {
constexpr float hoverScale = 1, pressedScale = 0.8f;
}

/// A scale that another hand has set is the one to come back to. Not taken once at the start: many buttons are hidden
/// or still growing then.
void ButtonScale::TakeBase() {
    if (!tweenTarget) tweenTarget = Owner();
    if (const Vec3 now = tweenTarget->LocalScale(); !(now == written)) baseScale = written = now;
}

void ButtonScale::OnFirstFrame() {
    if (auto* trigger = Owner()->Get<LongPressEventTrigger>())
        trigger->onLongPress.Add(Bind<&ButtonScale::OnHold>(this));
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
    Tween::StopAll(this);
    isPressed = false;
    holdReady = true;
    if (tweenTarget && tweenTarget->LocalScale() == written) tweenTarget->SetLocalScale(written = baseScale);
}

void ButtonScale::ApplyHover(bool isOver) {
    if (!EnabledSelf() || !showHover || isPressed) return;
    if (isOver) TakeBase();
    Scale(isOver ? baseScale * hoverScale : baseScale, hoverDuration);
}

void ButtonScale::ApplyPress(bool isDown) {
    isPressed = isDown;
    if (!EnabledSelf() || !showPressed) return;
    if (isDown) TakeBase();
    const float rest = Pointers::Selected() == Owner() ? hoverScale : 1;
    Scale(baseScale * (isDown ? pressedScale : rest), pressedDuration);
}

void ButtonScale::OnHold() {
    if (!IsRepeating || !holdReady) return;
    TakeBase();
    holdReady = false;
    Scale(Vec3::One() * pressedScale, 0.05f,
          [this] { Scale(Vec3::One() * hoverScale, 0.05f, [this] { holdReady = true; }); });
}

void ButtonScale::Scale(Vec3 to, float seconds, std::function<void()> done) {
    const auto set = [this](Vec3 scale) {
        if (tweenTarget && tweenTarget->LocalScale() == written) tweenTarget->SetLocalScale(written = scale);
    };
    Tween::To([this] { return written; }, set, to, seconds)
        .SetEase(Ease::InOutQuad)
        .Under(this)
        .OnComplete(std::move(done));
}

}  // namespace GameFramework
