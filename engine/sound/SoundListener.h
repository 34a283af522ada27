#pragma once
#include "engine/scene/Component.h"

namespace engine {

class SoundSource;

/// The ears of who plays: sounds in space are heard from where it stands. The one that was enabled last counts; without
/// any, all sounds are flat.
class SoundListener : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    struct Heard {
        float left = 1, right = 1, pitch = 1;
    };
    /// How a source sounds here. `moved` is its way within the last `seconds`; 0 where that isn't known.
    static Heard Hear(const SoundSource& source, Vec3 moved, float seconds);
    /// Remembers how the listener moves.
    static void Step(float seconds);

private:
    Vec3 before, velocity;
};

}  // namespace engine
