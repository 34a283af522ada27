#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"
#include "framework/core/AssetSource.h"
#include "framework/data/audio/AudioData.h"

namespace GameFramework {

/// One sound: loads its clip, makes a source below the root, plays it by its kind, and frees itself at the end.
class AudioAction : public Object {
public:
    using Started = std::function<void(int guid)>;
    /// `told`: the sound was heard to its end or stopped, so the game hears of it. Else it never played, or was cut off
    /// while it faded out.
    using Ended = std::function<void(int guid, bool told)>;

    AudioAction(AudioActionType type, SceneObject* root, int audioId, Started started, Ended ended);

    void Play();
    /// A fading kind takes a second to end; the second call cuts it off.
    void Stop();
    void Pause(bool paused);
    void Mute(bool mute) {
        if (source) source->mute = mute;
    }
    /// Before it plays; the phone's own player knows none.
    void SetPitch(float to) { pitch = to; }
    bool IsPlaying() const { return source && source->Playing(); }
    SoundSource* GetAudioSource() const { return source.Get(); }
    int GetAudioGuid() const { return guid; }
    int S_VoiceType() const { return config.VoiceType; }
    /// Stopped, and fading out.
    bool IsLeaving() const { return fade == Fade::Out; }
    /// Has no end of its own.
    bool Loops() const { return type == AudioActionType::Loop || type == AudioActionType::LoopFade; }

private:
    bool IsTune() const { return Loops() && config.VoiceType == static_cast<int>(VoiceType::Music); }
    bool Fades() const { return type == AudioActionType::Fade || type == AudioActionType::LoopFade; }
    bool PlayNative();
    void OnClip(SoundClip* clip, Release release);
    void OnFrame();
    void OnGlobalVolume(const Args& args);
    void End(bool told);
    void OnDestroyed() override;

    enum class Fade : uint8_t { None, In, Out, OutToLoop };
    void StartFade(Fade to);
    void StepFade();

    const AudioActionType type;
    const int guid, audioId;
    Ref<SceneObject> root;
    Started started;
    Ended ended;

    AudioData config;
    Ref<SoundSource> source;
    Release release;
    int updateId = 0;
    bool isMade = false, isOver = false, isPause = false;

    int nativeId = 0;  // of the phone's player
    double nativeEnd = 0;

    Fade fade = Fade::None;
    double fadeStart = 0;
    float targetVolume = 1, pitch = 1;

    static inline int lastGuid = 0;
};

}  // namespace GameFramework
