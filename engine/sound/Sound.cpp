#include "engine/sound/Sound.h"

#include <dlfcn.h>
#include <SDL.h>

#include <cstdarg>

#include "engine/assets/Bundle.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundListener.h"

namespace engine {

/// What the device plays. Its thread reads it, so all access is under the lock of `Device`.
struct SoundSource::Voice {
    std::shared_ptr<const std::vector<int16_t>> samples;
    Ref<SoundClip> clip;  // main thread only
    int channels = 1, rate = 44100;
    double position = 0;  // in samples of one channel
    bool playing = false, loop = false;
    float volume = 1, pitch = 1, heard = 0;  // `heard` follows the volume without a click
    float share = 1;                         // less beside others of its clip
    std::array<float, 2> sides{1, 1};        // how much of it each ear hears
    float leavesFrom = 0, leavesWithin = 0;  // how loud it was when it was cut off, and the seconds until it is gone

    double Length() const { return samples ? static_cast<double>(samples->size() / static_cast<size_t>(channels)) : 0; }
    void Advance(double by) {
        position += by;
        const double length = Length();
        if (position < length) return;
        if (loop && length > 0) {
            position = std::fmod(position, length);
        } else {
            position = 0;
            playing = false;
        }
    }
};

namespace {

using Voice = SoundSource::Voice;

struct Output {
    std::mutex lock;
    std::vector<std::shared_ptr<Voice>> voices;
    std::vector<Voice> leaving;         // what was stopped or paused is heard for a few milliseconds more
    std::vector<SoundSource*> sources;  // enabled ones; main thread only
    SDL_AudioDeviceID device = 0;
    std::function<void(std::span<const float>)> listener;
    float masterVolume = 1;
    float room = 1;   // how much of the volume is left where many sound at once
    float aside = 0;  // how far all else steps aside for a jingle: 0 not at all, 1 wholly
    bool paused = false;
    bool asleep = false;  // the device, as nothing has sounded for a while
    float silence = 0;    // seconds
};

constexpr float silenceBeforeSleep = 1;  // seconds

Output& All() {
    static auto& output = *new Output;
    return output;
}

/// By their lengths, in seconds.
bool IsMusic(const Voice& voice) { return voice.loop && voice.Length() > 10 * voice.rate; }
bool IsJingle(const Voice& voice) { return !voice.loop && voice.Length() > 1.2 * voice.rate; }

/// A wave that is cut off is heard as a click, and music that is gone at once as a fault.
void FadeOut(const Voice& voice) {
    constexpr float musicFades = 0.3f, loopFades = 0.04f, soundFades = 0.006f;
    if (!voice.playing || !voice.samples || voice.heard <= 0) return;
    Voice& last = All().leaving.emplace_back(voice);
    last.clip = nullptr;
    last.leavesFrom = last.heard;
    last.leavesWithin = !voice.loop ? soundFades : IsMusic(voice) ? musicFades : loopFades;
}

void Sleep(bool asleep) {
    Output& output = All();
    output.silence = 0;
    if (!output.device || std::exchange(output.asleep, asleep) == asleep) return;
    SDL_PauseAudioDevice(output.device, asleep || output.paused);
}

void Fill(void*, Uint8* bytes, int size) {
    SoundDevice::Mix({reinterpret_cast<float*>(bytes), static_cast<size_t>(size) / sizeof(float)}, SoundDevice::Rate);
    Output& output = All();
    std::lock_guard guard(output.lock);
    if (output.paused && output.leaving.empty()) SDL_PauseAudioDevice(output.device, true);  // all has faded out
}

/// What begins several times within a moment is heard as one sound, a little louder: copies on top of each other would
/// only add up, or sound hollow. Those that join in a little later, as the horns of a jam do, are softer, or they would
/// drown a jingle. The notes of a run differ in pitch and keep their loudness.
float ShareOf(const Voice& voice) {
    constexpr double moment = 0.03, chorus = 0.2;
    constexpr float together = 1.5f, least = 0.3f;
    float share = 1, others = 0;
    for (const auto& other : All().voices) {
        if (other.get() == &voice || !other->playing || other->loop || other->samples != voice.samples) continue;
        if (other->position < moment * other->rate)
            share *= 0.4f;
        else if (other->position < chorus * other->rate && other->pitch == voice.pitch)
            others += other->volume * other->share;
    }
    return share * std::clamp((together - others) / std::max(voice.volume, 0.01f), least, 1.f);
}

/// While a jingle plays, music and small sounds step aside; they return as it dies away.
void StepAside(float seconds) {
    constexpr float away = 0.1f, back = 0.8f, end = 0.5f;  // seconds
    Output& output = All();
    const bool sounds = std::ranges::any_of(output.voices, [](const auto& voice) {
        return voice->playing && voice->volume > 0 && IsJingle(*voice) &&
               voice->position < voice->Length() - end * voice->rate;
    });
    output.aside = Clamp01(output.aside + (sounds ? seconds / away : -seconds / back));
}

float BesideJingles(const Voice& voice) {
    return IsJingle(voice) ? 1 : Lerp(1.f, IsMusic(voice) ? 0.4f : 0.6f, All().aside);
}

/// More than the device can play would break: all are softer for a moment.
void MakeRoom(std::span<float> mixed, int rate) {
    constexpr float highest = 0.96f, recovery = 0.2f;  // seconds
    float& room = All().room;
    for (size_t i = 0; i + 1 < mixed.size(); i += 2) {
        const float peak = std::max(std::abs(mixed[i]), std::abs(mixed[i + 1]));
        room = std::min(1.f, room + 1 / (recovery * static_cast<float>(rate)));
        if (peak * room > highest) room = highest / peak;
        mixed[i] *= room, mixed[i + 1] *= room;
    }
}

void MixVoice(Voice& voice, std::span<float> into, int rate, float masterVolume) {
    const double step = static_cast<double>(voice.pitch) * voice.rate / rate;
    const auto& samples = *voice.samples;
    const auto channels = static_cast<size_t>(voice.channels);
    const size_t length = samples.size() / channels;
    const bool leaves = voice.leavesFrom > 0;
    const float target = leaves ? 0 : voice.volume * voice.share * BesideJingles(voice) * masterVolume;
    const float change = leaves ? -voice.leavesFrom / (voice.leavesWithin * static_cast<float>(rate))
                                : (target - voice.heard) / static_cast<float>(into.size() / 2);
    for (size_t i = 0; i + 1 < into.size() && voice.playing; i += 2) {
        const auto at = static_cast<size_t>(voice.position);
        const size_t next = at + 1 < length ? at + 1 : voice.loop ? 0 : at;
        const float t = static_cast<float>(voice.position - static_cast<double>(at));
        voice.heard += change;
        if (leaves && voice.heard <= 0) {
            voice.playing = false;
            break;
        }
        for (size_t side = 0; side < 2; ++side) {
            const size_t channel = channels == 2 ? side : 0;
            const float from = samples[at * channels + channel], to = samples[next * channels + channel];
            into[i + side] += voice.heard * voice.sides[side] * Lerp(from, to, t) / 32768;
        }
        voice.Advance(step);
    }
    if (!leaves) voice.heard = target;
}

}  // namespace

// --- clips ---

float SoundClip::Length() const {
    return samples && rate > 0 && channels > 0
               ? static_cast<float>(samples->size()) / static_cast<float>(channels * rate)
               : 0;
}

SoundClip* SoundClip::FromSamples(std::vector<int16_t> samples, int channels, int rate) {
    auto* clip = New<SoundClip>();
    clip->channels = channels == 2 ? 2 : 1;
    clip->rate = std::clamp(rate, 1000, 384000);
    clip->samples = std::make_shared<const std::vector<int16_t>>(std::move(samples));
    return clip;
}

SoundClip* SoundClip::FromBytes(std::string_view bytes) {
    SDL_AudioSpec spec{};
    Uint8* data = nullptr;
    Uint32 size = 0;
    SDL_AudioCVT conversion{};
    const bool read =
        SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &spec, &data, &size) &&
        SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, spec.channels == 1 ? 1 : 2,
                          spec.freq) >= 0;
    const std::unique_ptr<Uint8, void (*)(Uint8*)> kept(data, SDL_FreeWAV);
    if (!read || size == 0) {
        Log::Error("Not a sound: " + std::to_string(bytes.size()) + " bytes: " + SDL_GetError());
        return nullptr;
    }
    std::vector<Uint8> buffer;
    if (conversion.needed) {  // never by what the pack tool makes: the menu waits for megabytes of music
        buffer.assign(data, data + size);
        buffer.resize(static_cast<size_t>(size) * static_cast<size_t>(conversion.len_mult));
        conversion.buf = data = buffer.data();
        conversion.len = static_cast<int>(size);
        SDL_ConvertAudio(&conversion);
        size = static_cast<Uint32>(conversion.len_cvt);
    }
    const auto* values = reinterpret_cast<const int16_t*>(data);
    return FromSamples({values, values + size / sizeof(int16_t)}, spec.channels == 1 ? 1 : 2, spec.freq);
}

bool ReadField(std::string_view text, Ref<SoundClip>& into) {
    for (Bundle* bundle : Bundle::AllOpen())
        if (auto* clip = bundle->Load<SoundClip>(text)) return into = clip, true;
    return false;
}

// --- sources ---

void SoundSource::TakeFields(float seconds) {
    voice->loop = loop;
    voice->volume = mute ? 0 : std::max(0.f, volume);
    voice->pitch = std::clamp(pitch, 0.01f, 8.f);
    voice->sides = {1, 1};
    if (spatial > 0) TakePlace(seconds);
}

void SoundSource::TakePlace(float seconds) {
    const Vec3 now = Owner()->Position();
    const SoundListener::Heard heard = SoundListener::Hear(*this, now - std::exchange(place, now), seconds);
    voice->sides = {heard.left, heard.right};
    voice->pitch *= heard.pitch;
}

void SoundSource::Play() {
    if (!Enabled() || !clip || !clip->samples || clip->samples->empty()) return;
    Sleep(false);  // before the lock, which the device's thread takes, too
    Output& output = All();
    std::lock_guard guard(output.lock);
    if (!voice) voice = std::make_shared<Voice>();
    FadeOut(*voice);
    if (voice->playing || voice->clip != clip) voice->position = 0;
    voice->clip = clip;
    voice->samples = clip->samples;
    voice->channels = clip->channels;
    voice->rate = clip->rate;
    TakeFields();
    const bool inAWave = voice->loop || voice->position > 0;  // there it comes softly
    voice->share = inAWave ? 1 : ShareOf(*voice);
    voice->heard = inAWave ? 0 : voice->volume * voice->share * BesideJingles(*voice) * output.masterVolume;
    voice->playing = true;
    if (std::find(output.voices.begin(), output.voices.end(), voice) == output.voices.end())
        output.voices.push_back(voice);
}

void SoundSource::Pause() {
    std::lock_guard guard(All().lock);
    if (!voice) return;
    FadeOut(*voice);
    voice->playing = false;
}

void SoundSource::Resume() {
    if (voice && !Playing() && Time() > 0) Play();
}

void SoundSource::Stop() {
    std::lock_guard guard(All().lock);
    if (!voice) return;
    FadeOut(*voice);
    voice->playing = false, voice->position = 0;
}

bool SoundSource::Playing() const {
    std::lock_guard guard(All().lock);
    return voice && voice->playing;
}

float SoundSource::Time() const {
    std::lock_guard guard(All().lock);
    return voice ? static_cast<float>(voice->position / voice->rate) : 0;
}

void SoundSource::SetTime(float seconds) {
    if (!clip || !clip->samples) return;
    std::lock_guard guard(All().lock);
    if (!voice) voice = std::make_shared<Voice>();
    FadeOut(*voice);
    voice->heard = 0;
    voice->clip = clip;
    voice->samples = clip->samples;
    voice->channels = clip->channels;
    voice->rate = clip->rate;
    voice->position = std::clamp(static_cast<double>(seconds) * voice->rate, 0., std::max(0., voice->Length() - 1));
}

void SoundSource::OnEnabled() {
    All().sources.push_back(this);
    if (playsAtOnce) Play();
}

void SoundSource::OnDisabled() {
    Stop();
    std::erase(All().sources, this);
}

// --- the device ---

namespace {

/// Where no device opens, ALSA writes eight lines into the terminal; our own says it in one.
void SilenceAlsa() {
    using Handler = void (*)(const char*, int, const char*, int, const char*, va_list);
    if (void* set = dlsym(RTLD_DEFAULT, "snd_lib_error_set_local"))  // for this thread
        reinterpret_cast<Handler (*)(Handler)>(set)([](const char*, int, const char*, int, const char*, va_list) {});
}

}  // namespace

bool SoundDevice::Start() {
    Stop();
    SDL_AudioSpec wanted{}, got{};
    wanted.freq = Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;  // a tap is heard 12 ms sooner than with twice as many
    wanted.callback = &Fill;
    SilenceAlsa();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        Log::Warning(std::string("No sound: ") + SDL_GetError());
        return false;
    }
    All().device = SDL_OpenAudioDevice(nullptr, 0, &wanted, &got, 0);
    if (!All().device) {
        Log::Warning(std::string("No sound: ") + SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    All().asleep = true;  // until something sounds
    return true;
}

void SoundDevice::Stop() {
    if (All().device) {
        SDL_CloseAudioDevice(All().device);
        All().device = 0;  // not before: its thread reads it until it has ended
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    All().voices.clear();
    All().leaving.clear();
}

void SoundDevice::SetMasterVolume(float volume) {
    std::lock_guard guard(All().lock);
    All().masterVolume = std::max(0.f, volume);
}

void SoundDevice::SetPaused(bool paused) {
    Output& output = All();
    {
        std::lock_guard guard(output.lock);
        if (std::exchange(output.paused, paused) == paused) return;
        if (paused)
            for (const auto& voice : output.voices) FadeOut(*voice), voice->heard = 0;
    }
    if (output.device && !paused && !output.asleep) SDL_PauseAudioDevice(output.device, false);
}

void SoundDevice::Step(float seconds) {
    Output& output = All();
    if (output.listener) {
        std::vector<float> frame(2 * static_cast<size_t>(std::lround(seconds * Rate)));
        Mix(frame, Rate);
        output.listener(frame);
    } else if (!output.device) {
        output.leaving.clear();  // nobody hears them
    }
    if (output.voices.empty()) {
        output.silence += seconds;
        if (output.silence >= silenceBeforeSleep) Sleep(true);
        return;
    }
    output.silence = 0;
    SoundListener::Step(seconds);
    std::lock_guard guard(output.lock);
    for (SoundSource* source : output.sources)
        if (source->voice) source->TakeFields(seconds);
    if (!output.device && !output.paused && !output.listener)
        for (const auto& voice : output.voices)
            if (voice->playing) voice->Advance(static_cast<double>(seconds * voice->pitch) * voice->rate);
    std::erase_if(output.voices, [](const auto& voice) { return !voice->playing; });
}

void SoundDevice::Mix(std::span<float> into, int rate) {
    std::fill(into.begin(), into.end(), 0.f);
    Output& output = All();
    std::lock_guard guard(output.lock);
    if (!output.paused) StepAside(static_cast<float>(into.size() / 2) / static_cast<float>(rate));
    for (const auto& voice : output.voices)
        if (voice->playing && !output.paused) MixVoice(*voice, into, rate, output.masterVolume);
    for (Voice& voice : output.leaving) MixVoice(voice, into, rate, output.masterVolume);
    std::erase_if(output.leaving, [](const Voice& voice) { return !voice.playing; });
    MakeRoom(into, rate);
}

void SoundDevice::SetListener(std::function<void(std::span<const float>)> listener) {
    All().listener = std::move(listener);
}

}  // namespace engine
