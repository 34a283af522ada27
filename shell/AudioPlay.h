#pragma once
#include "engine/scene/Component.h"

namespace GCFramework {

/// The menu's click sound, on the sound source beside it.
class AudioPlay : public Component {
public:
    /// Silent while the player has sounds off.
    void PlayButtonClick();
};

}  // namespace GCFramework
