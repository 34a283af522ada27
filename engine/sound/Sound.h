#pragma once
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace engine {

class SoundClip : public Asset {
public:
    /// Mono or stereo samples.
    std::vector<float> samples;
    int channels = 1, rate = 44100;
    float Length() const { return rate > 0 && channels > 0 ? static_cast<float>(samples.size()) / static_cast<float>(channels * rate) : 0; }
    /// WAV or OGG-free recipe output of the pack tool; null, with a log line, when damaged.
    static SoundClip* FromBytes(std::string_view bytes);
};
bool ReadField(std::string_view text, Ref<SoundClip>& into);

/// Plays one clip; many sources sound at once.
class SoundSource : public Component {
public:
    Ref<SoundClip> clip;
    bool loop = false, mute = false, playsAtOnce = false;
    float volume = 1, pitch = 1;
    FIELDS(clip, loop, mute, playsAtOnce, volume, pitch)

    void Play();
    void Pause();
    void Resume();
    void Stop();
    bool Playing() const;  // false while paused
    float Time() const;    // falls back to 0 at the natural end
    void SetTime(float seconds);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Voice;
    std::shared_ptr<Voice> voice;
};

class SoundDevice {
public:
    /// Without a device the clips run on silently, in step with the frame clock.
    static bool Start();
    static void Stop();
    static void SetMasterVolume(float volume);
    static void SetPaused(bool paused);
    /// Moves silent playing on; the frame loop calls it.
    static void Step(float seconds);
};

}  // namespace engine
