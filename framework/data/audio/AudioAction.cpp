#include "framework/data/audio/AudioAction.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"

namespace GameFramework {

namespace {
constexpr float fadeTime = 1;  // seconds
}

AudioAction::AudioAction(AudioActionType type, SceneObject* root, int audioId, Started started, Ended ended)
    : type(type), guid(++lastGuid), audioId(audioId), root(root), started(std::move(started)), ended(std::move(ended)) {
    updateId = UpdateManager::AddHandle(Bind<&AudioAction::OnFrame>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::GlobalVolumeChange, Bind<&AudioAction::OnGlobalVolume>(this));
}

void AudioAction::OnDestroyed() {
    UpdateManager::RemoveHandleById(updateId);
    MsgDispatcher::RemoveEventListener(GlobalEventType::GlobalVolumeChange, Bind<&AudioAction::OnGlobalVolume>(this));
    if (source) Destroy(source->Owner());
    if (auto loaded = std::exchange(release, {})) loaded();
}

// --- beginning ---

void AudioAction::Play() {
    const AudioData* row = AudioManager::Instance().GetAudioData(audioId);
    if (!row || !root) return End(false);
    config = *row;
    targetVolume = config.Volume() * AudioManager::SettingVolume(config.VoiceType);
    if (type == AudioActionType::Once && PlayNative()) return;
    AssetSource::I().Load<SoundClip>(config.ResPath, [self = Ref(this)](SoundClip* clip, Release loaded) {
        if (self && !self->isOver)
            self->OnClip(clip, std::move(loaded));
        else
            loaded();  // stopped while it was loading
    });
}

/// Short sounds are played by the phone itself, if it has a player for them.
bool AudioAction::PlayNative() {
    const std::string path = AudioManager::Instance().GetAndroidAudioID(audioId);
    if (path.empty()) return false;
    nativeId = appHooks.playNativeSound(path, targetVolume);
    if (!nativeId) return false;
    const float length = AudioManager::Instance().GetOnceAudioDuration(config.ResPath);
    nativeEnd = Clock::I().RealTime() + static_cast<double>(length);
    return true;
}

void AudioAction::OnClip(SoundClip* clip, Release loaded) {
    release = std::move(loaded);
    if (!clip) CLog::Error("Android平台加载Clip为空 Path==" + config.ResPath);
    if (!clip || !root) return End(type == AudioActionType::Once);

    static constexpr const char* prefixes[] = {"", "once_", "loop_", "fade_", "loopFade_"};
    SceneObject* object = Utils::NewSceneObject(root.Get(), prefixes[static_cast<size_t>(type)] + std::to_string(guid));
    source = object->Add<SoundSource>();
    source->clip = clip;
    source->loop = Loops();
    source->volume = Fades() ? 0 : targetVolume;
    source->pitch = pitch;
    source->spatial = config.Atype == static_cast<int>(AudioMode::A2D) ? 0 : 1;
    source->doppler = config.Atype == static_cast<int>(AudioMode::A3D) ? 0 : 1;
    const auto& tunes = AudioManager::Instance().tunes;
    const auto tune = IsTune() ? tunes.find(audioId) : tunes.end();
    source->SetTime(tune != tunes.end() ? tune->second : static_cast<float>(config.StartTime));
    source->Play();
    isMade = true;
    if (Fades()) StartFade(Fade::In);
    if (started) started(guid);
}

// --- while it plays ---

void AudioAction::Pause(bool paused) {
    if (!source || isPause == paused) return;
    isPause = paused;
    if (paused)
        source->Pause();
    else
        source->Play();
}

void AudioAction::OnGlobalVolume(const Args& args) {
    if (args.Count() < 2) return;
    const float volume = config.Volume() * args[1].As<float>();
    if (nativeId) return appHooks.setNativeSoundVolume(volume);  // it has one volume for all
    if (args[0].As<int>() != config.VoiceType) return;
    targetVolume = volume;
    if (source) source->volume = volume;
}

void AudioAction::OnFrame() {
    if (nativeId) {
        if (Clock::I().RealTime() > nativeEnd) Stop();
        return;
    }
    if (!isMade) return;
    if (!source) return End(true);  // somebody destroyed what it hung on
    StepFade();                     // also while it is paused: it may have been stopped since
    if (isOver || isPause) return;
    if (!source->Playing()) return End(true);

    float end = type == AudioActionType::Loop ? 0 : static_cast<float>(config.EndTime);
    if (Fades()) end = (end > 0 ? end : source->clip->Length()) - fadeTime;
    if (end <= 0 || source->Time() < end || IsLeaving()) return;
    if (!Loops())
        Stop();
    else if (fade == Fade::None)
        StartFade(Fade::OutToLoop);
}

// --- fading, by real time ---

void AudioAction::StartFade(Fade to) {
    fade = to;
    fadeStart = Clock::I().unscaledTime;
}

void AudioAction::StepFade() {
    if (fade == Fade::None) return;
    const float part = Clamp01(static_cast<float>(Clock::I().unscaledTime - fadeStart) / fadeTime);
    source->volume = targetVolume * (fade == Fade::In ? part : 1 - part);
    if (part < 1) return;
    switch (std::exchange(fade, Fade::None)) {
        case Fade::Out: return End(true);
        case Fade::OutToLoop:
            // Without an end time its clip has begun anew by itself.
            if (config.EndTime > 0) source->SetTime(static_cast<float>(config.StartTime));
            return StartFade(Fade::In);
        default: return;
    }
}

// --- ending ---

void AudioAction::Stop() {
    if (isOver) return;
    if (!Fades() || !source) return End(true);
    if (fade == Fade::Out || fade == Fade::OutToLoop) return End(false);
    targetVolume = source->volume * AudioManager::SettingVolume(config.VoiceType);  // the setting counts once more here
    StartFade(Fade::Out);
}

void AudioAction::End(bool told) {
    if (std::exchange(isOver, true)) return;
    if (nativeId) appHooks.stopNativeSound(std::exchange(nativeId, 0));
    if (source && IsTune()) AudioManager::Instance().tunes[audioId] = source->Time();
    if (source) source->Stop();
    if (ended) ended(guid, told);
    Destroy(this);
}

}  // namespace GameFramework
