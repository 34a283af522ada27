#pragma once
#include "engine/scene/Component.h"

namespace GCFramework {

/// The menu's click sound, on the sound source beside it.
class AudioPlay : public Component {
public:
    /// Silent while the player has sounds off.
    void PlayButtonClick();
};

/// Keeps the sound source beside it as loud as the player has music.
class MenuMusic : public Component {
public:
    void OnEnabled() override { OnUpdate(); }
    void OnUpdate() override;
};

}  // namespace GCFramework
