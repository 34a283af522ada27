#pragma once
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace engine {

class SoundClip : public Asset {
public:
    /// Shared with the device, so that a sound plays on when its bundle closes. As they are stored: music takes
    /// megabytes.
    std::shared_ptr<const std::vector<int16_t>> samples;
    int channels = 1, rate = 44100;  // one or two channels, their samples in turn
    float Length() const;
    /// A WAV file; null, with a log line, when damaged.
    static SoundClip* FromBytes(std::string_view bytes);
    static SoundClip* FromSamples(std::vector<int16_t> samples, int channels = 1, int rate = 44100);
};
/// By name, from the open bundles.
bool ReadField(std::string_view text, Ref<SoundClip>& into);

/// Plays one clip; many sources sound at once. Changes of the fields are heard from the next frame on.
class SoundSource : public Component {
public:
    Ref<SoundClip> clip;
    bool loop = false, mute = false, playsAtOnce = false;
    float volume = 1, pitch = 1;
    float spatial = 0;  // 0: the same everywhere; 1: as a `SoundListener` hears it from its place
    float doppler = 1;  // how much its pitch follows its movement
    FIELDS(clip, loop, mute, playsAtOnce, volume, pitch, spatial, doppler)

    /// From the beginning, or from where it was paused or set to. Does nothing while the source is disabled.
    void Play();
    void Pause();
    void Resume();
    void Stop();
    bool Playing() const;  // false while paused
    float Time() const;    // falls back to 0 at the natural end
    void SetTime(float seconds);

    void OnEnabled() override;
    void OnDisabled() override;

    struct Voice;

private:
    friend class SoundDevice;
    void TakeFields(float seconds = 0);
    void TakePlace(float seconds);
    std::shared_ptr<Voice> voice;
    Vec3 place;  // of a sound in space, in the last frame
};

class SoundDevice {
public:
    /// Without a device the clips run on silently, in step with the frames.
    static bool Start();
    static void Stop();
    static void SetMasterVolume(float volume);
    static void SetPaused(bool paused);
    /// The frame loop hands on changed volumes, and moves silent playing on.
    static void Step(float seconds);
    /// Mixes the next samples of all that sounds: pairs of left and right.
    static void Mix(std::span<float> into, int rate);
    static constexpr int Rate = 44100;
    /// In place of a device: is given what each frame sounds like, as `Mix` makes it. None ends it.
    static void SetListener(std::function<void(std::span<const float>)> listener);
};

}  // namespace engine
