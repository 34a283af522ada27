#include "tools/pack/SoundRecipe.h"

#include "engine/assets/Bytes.h"
#include "engine/base/Json.h"

namespace {

constexpr int rate = 44100;

struct Voice {
    std::string wave = "sine";
    std::string notes = "A4";  // "C4 E4:2 - C4+E4+G4": one after the other; ":2" is twice as long, "-" a rest
    std::string slide;         // the note at which each ends
    float at = 0;              // seconds
    float length = 0.2f;       // of one note
    float volume = 1;
    float attack = 0.005f, release = 0.08f;  // release begins where the note's length ends
    float fade = 0;            // how far it dies away while it lasts: 0 not at all, 1 to silence
    float vibrato = 0;         // in semitones
    FIELDS(wave, notes, slide, at, length, volume, attack, release, fade, vibrato)
};

struct Recipe {
    float volume = 0.8f;
    float echo = 0, echoTime = 0.16f;
    float loop = 0;  // length in seconds of music that begins again: what rings on is heard in its beginning
    std::vector<Voice> voices;
    FIELDS(volume, echo, echoTime, loop, voices)
};

/// "C4", "F#5", "Bb3" or a frequency.
double Frequency(const std::string& note) {
    if (const auto number = ParseDouble(note)) return *number;
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // A to G, from C
    size_t at = 1;
    if (note.size() < 2 || note[0] < 'A' || note[0] > 'G') throw std::runtime_error("\"" + note + "\" is no note");
    int step = steps[note[0] - 'A'];
    if (note[at] == '#') ++step, ++at;
    else if (note[at] == 'b') --step, ++at;
    const auto octave = ParseInt(note.substr(at));
    if (!octave) throw std::runtime_error("\"" + note + "\" is no note");
    return 440 * std::pow(2, (step - 9) / 12.0 + *octave - 4);
}

/// One period from 0 to 1. Corners are rounded so that bright waves don't hurt.
double Wave(const std::string& wave, double phase, uint32_t& noise) {
    const double turn = phase - std::floor(phase), sine = std::sin(2 * M_PI * phase);
    if (wave == "sine") return sine;
    if (wave == "triangle") return 1 - 4 * std::abs(turn - 0.5);
    if (wave == "square") return std::tanh(4 * sine) * 0.6;
    if (wave == "saw") return (2 * turn - 1) * 0.5 * std::min(1.0, 12 * std::min(turn, 1 - turn));
    if (wave == "bell") return 0.6 * sine + 0.25 * std::sin(2 * M_PI * phase * 2.76) + 0.15 * std::sin(2 * M_PI * phase * 5.4);
    if (wave == "pluck") return 0.7 * sine + 0.2 * std::sin(4 * M_PI * phase) + 0.1 * std::sin(6 * M_PI * phase);
    if (wave == "noise") {
        noise = noise * 1664525u + 1013904223u;
        return double(noise >> 8) / (1 << 23) - 1;
    }
    throw std::runtime_error("\"" + wave + "\" is no wave");
}

void AddNote(std::vector<double>& samples, const Voice& voice, const std::string& note, double begin, double length) {
    const double from = Frequency(note), to = voice.slide.empty() ? from : Frequency(voice.slide);
    const size_t first = size_t(begin * rate), count = size_t((length + voice.release) * rate);
    if (first + count > samples.size()) samples.resize(first + count);
    double phase = 0, smooth = 0;
    uint32_t noise = 12345;
    for (size_t i = 0; i < count; ++i) {
        const double time = double(i) / rate, part = std::min(1.0, time / length);
        double pitch = from * std::pow(to / from, part);
        if (voice.vibrato != 0) pitch *= std::pow(2, voice.vibrato / 12 * std::sin(2 * M_PI * 5.5 * time));
        phase += pitch / rate;
        double loud = std::min(1.0, time / std::max(voice.attack, 0.001f)) * (1 - voice.fade * part);
        if (time > length) loud *= std::pow(1 - (time - length) / std::max(voice.release, 0.001f), 2);
        double value = Wave(voice.wave, phase, noise);
        if (voice.wave == "noise") value = smooth += (value - smooth) * std::min(1.0, pitch / 8000);  // the pitch sets how dull it is
        samples[first + i] += value * loud * voice.volume;
    }
}

}  // namespace

std::string RenderSound(std::string_view text) {
    Recipe recipe;
    if (std::string error; !FromJson(text, recipe, &error)) throw std::runtime_error(error);
    std::vector<double> samples;
    if (recipe.echoTime < 0 || recipe.echoTime > 10 || recipe.loop < 0 || recipe.loop > 600) throw std::runtime_error("echo or loop have an impossible length");
    for (const Voice& voice : recipe.voices) {
        if (voice.at < 0 || voice.release < 0 || voice.release > 60) throw std::runtime_error("a voice has an impossible begin or release");
        double at = voice.at;
        for (const std::string& sound : Split(voice.notes, ' ', false)) {
            const auto parts = Split(sound, ':');
            const double length = voice.length * (parts.size() > 1 ? ParseDouble(parts[1]).value_or(1) : 1);
            if (!(length > 0) || at + length > 600) throw std::runtime_error("a note has an impossible length");
            if (parts[0] != "-")
                for (const std::string& note : Split(parts[0], '+')) AddNote(samples, voice, note, at, length);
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

    std::string data;
    for (const double sample : samples) Append(data, int16_t(std::lround(32000 * std::tanh(sample * recipe.volume * 0.5))));
    std::string wav = "RIFF";
    Append(wav, uint32_t(36 + data.size()));
    wav += "WAVEfmt ";
    for (const uint32_t number : {16u, 1u | 1u << 16, uint32_t(rate), uint32_t(rate * 2), 2u | 16u << 16}) Append(wav, number);
    wav += "data";
    Append(wav, uint32_t(data.size()));
    return wav + data;
}
