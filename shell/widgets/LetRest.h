#pragma once
#include "engine/canvas/Groups.h"
#include "engine/tween/Tween.h"

/// For a moment its buttons take no taps: the second one of a double tap isn't meant for what came under the finger.
inline void LetRest(SceneObject* part) {
    if (!part) return;
    auto* group = part->GetOrAdd<AlphaGroup>();
    group->SetTouchable(false);
    Tween::StopAll(group);  // an earlier rest would end this one
    Tween::Call([group] { group->SetTouchable(true); }, 0.5f).SetUnscaled().Under(group);
}
