#include "tools/pack/SoundRecipe.h"

#include "engine/sound/SoundFile.h"
#include "tools/pack/MusicFile.h"

#include <filesystem>

#include "engine/device/Files.h"

namespace {

struct Sound {
    std::vector<float> samples;
    float Loudest() const {
        float most = 0;
        for (const float sample : samples) most = std::max(most, std::abs(sample));
        return most;
    }
    /// Decibels of the loudest 0.4 seconds, without the bass that a phone's speaker doesn't play.
    float Loudness(int rate) const {
        const auto window = static_cast<size_t>(rate) * 2 / 5;
        const double follow = 1 - std::exp(-2 * M_PI * 200 / rate);
        double bass = 0, sum = 0, most = 1e-9;
        std::vector<double> powers;
        for (const float sample : samples) {
            bass += (double(sample) - bass) * follow;
            powers.push_back(std::pow(double(sample) - bass, 2));
            sum += powers.back();
            if (powers.size() > window) sum -= powers[powers.size() - 1 - window];
            most = std::max(most, sum);
        }
        return float(10 * std::log10(most / double(window)));
    }
    /// From the rises through zero.
    float Pitch() const {
        int rises = 0;
        for (size_t i = 1; i < samples.size(); ++i) rises += samples[i - 1] < 0 && samples[i] >= 0;
        return float(rises) * 44100 / float(samples.size());
    }
};

Sound Render(const std::string& recipe) {
    const std::string wav = RenderSound(recipe);
    Sound sound;
    for (size_t i = 44; i + 1 < wav.size(); i += 2) {
        int16_t value;
        std::memcpy(&value, &wav[i], 2);
        sound.samples.push_back(float(value) / 32768);
    }
    return sound;
}

}  // namespace

TEST(SoundRecipe, PlaysNotes) {
    struct Case {
        const char* voice;
        float seconds, pitch;
    };
    for (const Case& c : {Case{R"("notes": "A4", "length": 0.5, "release": 0)", 0.5f, 440},
                          Case{R"("notes": "C4 C4:3", "length": 0.1, "release": 0)", 0.4f, 262},
                          Case{R"("notes": "Bb4", "length": 0.5, "release": 0)", 0.5f, 466},
                          Case{R"("notes": "A4", "slide": "A5", "length": 0.5, "release": 0)", 0.5f, 635},
                          Case{R"("notes": "880", "wave": "triangle", "length": 0.5, "release": 0)", 0.5f, 880}}) {
        const Sound sound = Render(std::string(R"({"voices": [{)") + c.voice + "}]}");
        EXPECT_NEAR(float(sound.samples.size()) / 44100, c.seconds, 0.001f) << c.voice;
        EXPECT_NEAR(sound.Pitch(), c.pitch, c.pitch * 0.02f) << c.voice;
    }
    EXPECT_EQ(Render(R"({"loop": 1, "voices": [{"notes": "A4", "length": 1.5}]})").samples.size(), 44100u);
    for (const char* bad :
         {"[", R"({"voices": [{"notes": "H4"}]})", R"({"voices": [{"notes": "A4", "wave": "sinus"}]})",
          R"({"voices": [{"notes": "A4:-1"}]})", R"({"voices": [{"notes": "A4", "at": -1}]})",
          R"({"voices": [{"notes": "A4", "release": -1}]})", R"({"loop": 1e9})"})
        EXPECT_THROW(RenderSound(bad), std::runtime_error) << bad;
}

/// content/README.md tells how loud each kind is.
TEST(SoundRecipe, SoundsOfTheContentAreHeardAndNotHarsh) {
    int heard = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("content")) {
        if (!EndsWith(entry.path().string(), ".wav.json")) continue;
        const std::string recipe = *Files::Read(entry.path());
        const Sound sound = Render(recipe);
        const bool isMusic = entry.path().filename().string().find("usic") != std::string::npos;
        const float loudness = sound.Loudness(isMusic ? 22050 : 44100);
        EXPECT_GT(loudness, -31) << entry.path() << " is lost beside the others";
        EXPECT_LT(loudness, isMusic ? -23 : -13) << entry.path() << " drowns the others";
        EXPECT_GT(sound.Loudest(), 0.08f) << entry.path();
        EXPECT_LT(sound.Loudest(), 0.85f) << entry.path();
        const float next = recipe.find("\"loop\"") == std::string::npos ? 0 : sound.samples.front();
        EXPECT_LT(std::abs(sound.samples.back() - next), 0.05f) << entry.path() << " ends with a crack";
        ++heard;
    }
    EXPECT_GT(heard, 0);
}

/// Music begins again where it ends, so not a sample may be lost.
TEST(SoundRecipe, MusicIsSmallAndSoundsTheSame) {
    const std::string wave =
        RenderSound(R"({"loop": 12, "voices": [{"notes": "C4 E4 G4 C5", "length": 3, "volume": 0.5}]})");
    const std::string stored = StoreSound(wave), again = ToWave(stored);
    EXPECT_LT(stored.size(), wave.size() / 8);
    ASSERT_EQ(again.size(), wave.size());
    double power = 0, apart = 0;
    for (size_t at = 44; at < wave.size(); at += 2) {
        int16_t before = 0, after = 0;
        std::memcpy(&before, wave.data() + at, 2), std::memcpy(&after, again.data() + at, 2);
        power += double(before) * before, apart += double(before - after) * (before - after);
    }
    EXPECT_LT(apart, power / 1000);
    EXPECT_THROW(ToWave(stored.substr(0, 2000)), std::runtime_error);
}
