#pragma once
#include "engine/sound/Sound.h"

namespace SoundComponent {

/// Lets a sound overlap itself: rapid repeats go to one source after the other.
class SoundMixing : public Component {
public:
    std::vector<Ref<SoundSource>> audioSources;  // those on this object where none are set
    float mixTime = 0.3f;                        // seconds for which a source counts as busy
    FIELDS(audioSources, mixTime)

    /// Does nothing while all sources are busy. Only heard at the full sound volume.
    void PlaySound();
    void OnFirstFrame() override;
    void OnUpdate() override;

private:
    std::vector<float> busySince;  // seconds; below 0 it is free
};

}  // namespace SoundComponent
