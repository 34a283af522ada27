#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

namespace GCFramework {

/// The menu's click sound, on the sound source beside it. A button beside it plays it by itself.
class AudioPlay : public Component {
public:
    void OnFirstFrame() override;
    /// Silent while the player has sounds off.
    void PlayButtonClick();
};

/// Keeps the sound source beside it as loud as the player has music.
class MenuMusic : public Component {
public:
    void OnEnabled() override { OnUpdate(); }
    void OnUpdate() override;
    /// The tune is long: a game gets its memory.
    void OnDestroyed() override;

private:
    Ref<SoundClip> clip;
};

}  // namespace GCFramework
