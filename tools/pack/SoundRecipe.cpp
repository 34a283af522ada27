#include "tools/pack/SoundRecipe.h"

#include "engine/assets/Bytes.h"
#include "engine/base/Json.h"
#include "engine/sound/SoundFile.h"

namespace {

struct Voice {
    std::string wave = "sine";
    std::string notes = "A4";  // "C4 E4:2 - C4+E4+G4": one after the other; ":2" is twice as long, "-" a rest
    std::string slide;         // the note at which each ends, or "+7", "-12": so many semitones from its own
    float at = 0;              // seconds
    float length = 0.2f;       // of one note
    float volume = 1;
    float attack = 0.005f, release = 0.08f;  // release begins where the note's length ends
    float fade = 0;                          // how far it dies away while it lasts: 0 not at all, 1 to silence
    float vibrato = 0;                       // in semitones
    FIELDS(wave, notes, slide, at, length, volume, attack, release, fade, vibrato)
};

struct Recipe {
    float volume = 0.8f;
    float echo = 0, echoTime = 0.16f;
    float loop = 0;  // length in seconds of music that begins again: what rings on is heard in its beginning
    int rate = 0;    // samples a second; 0: 44100, and half of it for music, which has nothing up there
    std::vector<Voice> voices;
    FIELDS(volume, echo, echoTime, loop, rate, voices)
};

/// "C4", "F#5", "Bb3" or a frequency.
double Frequency(const std::string& note) {
    if (const auto number = ParseDouble(note)) return *number;
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // A to G, from C
    size_t at = 1;
    if (note.size() < 2 || note[0] < 'A' || note[0] > 'G') throw std::runtime_error("\"" + note + "\" is no note");
    int step = steps[note[0] - 'A'];
    if (note[at] == '#')
        ++step, ++at;
    else if (note[at] == 'b')
        --step, ++at;
    const auto octave = ParseInt(note.substr(at));
    if (!octave) throw std::runtime_error("\"" + note + "\" is no note");
    return 440 * std::pow(2, (step - 9) / 12.0 + *octave - 4);
}

enum class Wave { Sine, Triangle, Square, Saw, Bell, Pluck, Noise };
constexpr std::pair<std::string_view, Wave> waves[] = {
    {"sine", Wave::Sine}, {"triangle", Wave::Triangle}, {"square", Wave::Square}, {"saw", Wave::Saw},
    {"bell", Wave::Bell}, {"pluck", Wave::Pluck},       {"noise", Wave::Noise}};

Wave WaveOf(const std::string& name) {
    for (const auto& [known, wave] : waves)
        if (known == name) return wave;
    throw std::runtime_error("\"" + name + "\" is no wave");
}

/// After so many turns and seconds. Corners are rounded so that bright waves don't hurt.
double Shape(Wave wave, double phase, double time) {
    /// The higher one is, the sooner it dies.
    const auto overtone = [&](double ratio) {
        return std::exp(-6 * (ratio - 1) * time) * std::sin(2 * M_PI * phase * ratio);
    };
    const double turn = phase - std::floor(phase);
    switch (wave) {
        case Wave::Triangle: return 1 - 4 * std::abs(turn - 0.5);
        case Wave::Square: return std::tanh(4 * std::sin(2 * M_PI * phase)) * 0.6;
        case Wave::Saw: return (2 * turn - 1) * 0.5 * std::min(1.0, 12 * std::min(turn, 1 - turn));
        case Wave::Bell: return 0.6 * std::sin(2 * M_PI * phase) + 0.25 * overtone(2.76) + 0.15 * overtone(5.4);
        case Wave::Pluck: return 0.7 * std::sin(2 * M_PI * phase) + 0.2 * overtone(2) + 0.1 * overtone(3);
        default: return std::sin(2 * M_PI * phase);
    }
}

/// A band of noise around a pitch.
struct Noise {
    uint32_t random = 12345;
    double smooth = 0, smoother = 0, rumble = 0;

    double Next(double pitch, int rate) {
        random = random * 1664525u + 1013904223u;
        const double value = double(random >> 8) / (1 << 23) - 1, cut = std::min(1.0, pitch / 8000 * 44100 / rate);
        smooth += (value - smooth) * cut, smoother += (smooth - smoother) * cut,
            rumble += (smoother - rumble) * cut / 4;
        return 2 * (smoother - rumble);
    }
};

double SlideEnd(const std::string& slide, double from) {
    if (slide.empty()) return from;
    if (slide[0] != '+' && slide[0] != '-') return Frequency(slide);
    const auto steps = ParseDouble(slide.substr(slide[0] == '+'));
    if (!steps) throw std::runtime_error("\"" + slide + "\" is no slide");
    return from * std::pow(2, *steps / 12);
}

void AddNote(std::vector<double>& samples, const Voice& voice, const std::string& note, double begin, double length,
             int rate) {
    const Wave wave = WaveOf(voice.wave);
    const double from = Frequency(note), to = SlideEnd(voice.slide, from);
    const size_t first = size_t(begin * rate), count = size_t((length + voice.release) * rate);
    if (first + count > samples.size()) samples.resize(first + count);
    double phase = 0;
    Noise noise;
    for (size_t i = 0; i < count; ++i) {
        const double time = double(i) / rate, part = std::min(1.0, time / length);
        double pitch = from;
        if (to != from) pitch *= std::pow(to / from, part);
        if (voice.vibrato != 0) pitch *= std::pow(2, voice.vibrato / 12 * std::sin(2 * M_PI * 5.5 * time));
        phase += pitch / rate;
        double loud = std::min(1.0, time / std::max(voice.attack, 0.001f)) * (1 - voice.fade * part);
        if (time > length) loud *= std::pow(1 - (time - length) / std::max(voice.release, 0.001f), 2);
        samples[first + i] +=
            (wave == Wave::Noise ? noise.Next(pitch, rate) : Shape(wave, phase, time)) * loud * voice.volume;
    }
}

}  // namespace

std::string RenderSound(std::string_view text) {
    Recipe recipe;
    if (std::string error; !FromJson(text, recipe, &error)) throw std::runtime_error(error);
    if (recipe.rate != 0 && (recipe.rate < 8000 || recipe.rate > 48000))
        throw std::runtime_error("the rate is impossible");
    constexpr float shortestMusic = 10;
    const int rate = recipe.rate != 0 ? recipe.rate : recipe.loop >= shortestMusic ? 22050 : 44100;
    std::vector<double> samples;
    if (recipe.echoTime < 0 || recipe.echoTime > 10 || recipe.loop < 0 || recipe.loop > 600)
        throw std::runtime_error("echo or loop have an impossible length");
    for (const Voice& voice : recipe.voices) {
        if (voice.at < 0 || voice.release < 0 || voice.release > 60)
            throw std::runtime_error("a voice has an impossible begin or release");
        double at = voice.at;
        for (const std::string& sound : Split(voice.notes, ' ', false)) {
            const auto parts = Split(sound, ':');
            const double length = voice.length * (parts.size() > 1 ? ParseDouble(parts[1]).value_or(1) : 1);
            if (!(length > 0) || at + length > 600) throw std::runtime_error("a note has an impossible length");
            if (parts[0] != "-")
                for (const std::string& note : Split(parts[0], '+')) AddNote(samples, voice, note, at, length, rate);
            at += length;
        }
    }
    if (const size_t delay = size_t(recipe.echoTime * rate); recipe.echo > 0 && delay > 0) {
        samples.resize(samples.size() + 4 * delay);
        for (size_t i = delay; i < samples.size(); ++i) samples[i] += samples[i - delay] * std::min(recipe.echo, 0.8f);
    }
    if (const size_t length = size_t(recipe.loop * rate); length > 0) {
        samples.resize(std::max(samples.size(), length));
        for (size_t i = length; i < samples.size(); ++i) samples[i % length] += samples[i];
        samples.resize(length);
    }

    if (recipe.loop <= 0)  // an echo leaves silence at the end
        while (!samples.empty() && std::abs(samples.back() * recipe.volume) < 0.0004) samples.pop_back();

    std::string data;
    for (const double sample : samples)
        Append(data, int16_t(std::lround(32000 * std::tanh(sample * recipe.volume * 0.5))));
    return WaveFile(data, 1, rate);
}
