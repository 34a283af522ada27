#pragma once
#include "engine/canvas/Groups.h"
#include "engine/tween/Tween.h"

/// Takes the taps from its buttons for a moment, counted from the last time that it was asked to.
class Rest : public Component {
public:
    void Begin() {
        auto* group = Owner()->GetOrAdd<AlphaGroup>();
        group->SetTouchable(false);
        end.Stop();
        end = Tween::Call([group] { group->SetTouchable(true); }, 0.5f).SetUnscaled().Under(group);
    }

private:
    Tween end;
};

/// The second tap of a double tap isn't meant for what came under the finger.
inline void LetRest(SceneObject* part) {
    if (part) part->GetOrAdd<Rest>()->Begin();
}
