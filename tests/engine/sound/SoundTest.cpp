#include "engine/sound/Sound.h"

#include "engine/scene/Scenes.h"
#include "engine/sound/SoundListener.h"

namespace {

struct SoundTest : testing::Test {
    ~SoundTest() override {
        Scenes::Clear();
        DestroyNow(clip);
        SoundDevice::Step(0);
        FreeDestroyedObjects();
    }
    /// One second at 1,000 samples a second.
    Ref<SoundClip> clip = SoundClip::FromSamples(std::vector<int16_t>(1000, 16384), 1, 1000);
    SoundSource* source = [this] {
        auto* made = SceneObject::Make("sound")->Add<SoundSource>();
        made->clip = clip;
        return made;
    }();
    static float Loudness(size_t pairs = 64) {
        std::vector<float> mixed(pairs * 2);
        SoundDevice::Mix(mixed, 1000);
        return mixed.back();
    }
};

TEST_F(SoundTest, RunsInStepWithTheFramesWithoutADevice) {
    source->Play();
    SoundDevice::Step(0.25f);
    EXPECT_TRUE(source->Playing());
    EXPECT_NEAR(source->Time(), 0.25f, 1e-3);
    source->Pause();
    SoundDevice::Step(0.25f);
    EXPECT_FALSE(source->Playing());
    EXPECT_NEAR(source->Time(), 0.25f, 1e-3);
    source->Resume();
    source->pitch = 2;
    SoundDevice::Step(0.25f);
    EXPECT_NEAR(source->Time(), 0.75f, 1e-3);
    source->Play();
    EXPECT_EQ(source->Time(), 0) << "again from the beginning";
    SoundDevice::Step(0.6f);
    EXPECT_FALSE(source->Playing());
    EXPECT_EQ(source->Time(), 0);
    source->Resume();
    EXPECT_FALSE(source->Playing()) << "what has ended isn't paused";

    source->loop = true;
    source->pitch = 1;
    source->SetTime(0.9f);
    source->Play();
    SoundDevice::Step(0.25f);
    EXPECT_NEAR(source->Time(), 0.15f, 1e-3);
    source->Owner()->SetActive(false);
    EXPECT_FALSE(source->Playing());
    source->Play();
    EXPECT_FALSE(source->Playing()) << "a disabled one keeps silent";
}

TEST_F(SoundTest, ManyMixTogether) {
    source->volume = 0.5f;
    source->Play();
    EXPECT_NEAR(Loudness(), 0.25f, 1e-3);
    auto* other = SceneObject::Make("other")->Add<SoundSource>();
    other->clip = clip;
    other->Play();
    EXPECT_NEAR(Loudness(), 0.75f, 1e-3);
    source->mute = true;
    SoundDevice::Step(0);
    EXPECT_NEAR(Loudness(), 0.5f, 1e-2);
    SoundDevice::SetMasterVolume(0);
    EXPECT_NEAR(Loudness(), 0, 1e-2);
    SoundDevice::SetMasterVolume(1);
    EXPECT_TRUE(source->Playing());
    DestroyNow(clip);
    Loudness();
    EXPECT_NEAR(Loudness(), 0.5f, 1e-2) << "plays on when its bundle closes";
}

TEST_F(SoundTest, WhatIsCutOffFadesWithoutAClick) {
    const auto largestStep = [](float before, const std::vector<float>& mixed) {
        float largest = 0;
        for (size_t i = 0; i < mixed.size(); i += 2)
            largest = std::max(largest, std::abs(mixed[i] - std::exchange(before, mixed[i])));
        return largest;
    };
    std::vector<float> mixed(512 * 2);
    const auto cut = [&](const char* how, const std::function<void()>& by) {
        source->Play();
        source->SetTime(0.1f);
        SoundDevice::Mix(mixed, 44100);
        SoundDevice::Mix(mixed, 44100);
        const float before = mixed.back();
        EXPECT_NEAR(before, 0.5f, 1e-3) << how;
        by();
        SoundDevice::Mix(mixed, 44100);
        EXPECT_LT(largestStep(before, mixed), 0.01f) << how;
        if (!source->Playing()) EXPECT_EQ(mixed.back(), 0) << how << ": gone after a few milliseconds";
    };
    cut("stopped", [&] { source->Stop(); });
    cut("paused", [&] { source->Pause(); });
    cut("taken on in its middle", [&] { source->Pause(), source->Resume(); });
    cut("moved", [&] { source->SetTime(0.5f); });
    cut("switched off", [&] { source->Owner()->SetActive(false); });
}

TEST_F(SoundTest, MusicLeavesSlowly) {
    const Ref<SoundClip> tune = SoundClip::FromSamples(std::vector<int16_t>(20'000, 16384), 1, 1000);
    source->clip = tune;
    source->loop = true;
    source->Play();
    Loudness();
    EXPECT_NEAR(Loudness(), 0.5f, 1e-3);
    DestroyNow(source->Owner());
    EXPECT_NEAR(Loudness(150), 0.25f, 0.01f) << "also when its scene is gone";
    EXPECT_EQ(Loudness(200), 0);
    DestroyNow(tune);
}

TEST_F(SoundTest, AThrongStaysWithinWhatTheDeviceCanPlay) {
    std::vector<Ref<SoundClip>> clips;
    for (int i = 0; i < 10; ++i) {
        clips.push_back(SoundClip::FromSamples(std::vector<int16_t>(100, 16384), 1, 1000));
        auto* each = SceneObject::Make("each")->Add<SoundSource>();
        each->clip = clips.back();
        each->Play();
    }
    source->Play();
    std::vector<float> mixed(100);
    SoundDevice::Mix(mixed, 1000);
    EXPECT_LT(*std::ranges::max_element(mixed), 1);
    EXPECT_GT(*std::ranges::min_element(mixed), 0.9f) << "nor is it softer than it must be";
    Loudness();
    Loudness(400);
    EXPECT_NEAR(Loudness(), 0.5f, 1e-3) << "what sounds on has its loudness again";
    for (const auto& each : clips) DestroyNow(each);
}

TEST_F(SoundTest, OneSoundManyTimesInAMomentIsHeardAsOneThatIsLouder) {
    source->volume = 0.2f;
    source->Play();
    std::vector<SoundSource*> more;
    const auto another = [&] {
        more.push_back(SceneObject::Make("other")->Add<SoundSource>());
        more.back()->clip = clip;
        more.back()->volume = 0.2f;
        more.back()->Play();
    };
    another();
    EXPECT_NEAR(Loudness(10), 0.14f, 1e-3);
    for (int i = 0; i < 8; ++i) another();
    SoundDevice::Step(0);
    EXPECT_LT(Loudness(40), 0.17f);
    another();
    EXPECT_NEAR(Loudness(10), 0.27f, 0.01f) << "a moment later it is a sound of its own";
}

TEST_F(SoundTest, HornsThatJoinInStayAChorusAndNotesOfARunKeepTheirLoudness) {
    const Ref<SoundClip> horn = SoundClip::FromSamples(std::vector<int16_t>(1000, 3277), 1, 1000);
    const auto five = [&](float higher) {
        std::vector<SceneObject*> all;
        for (int i = 0; i < 5; ++i) {
            all.push_back(SceneObject::Make("horn"));
            auto* each = all.back()->Add<SoundSource>();
            each->clip = horn;
            each->pitch = 1 + higher * static_cast<float>(i);
            each->Play();
            Loudness(40);
        }
        const float loudness = Loudness(10);
        for (SceneObject* each : all) DestroyNow(each);
        Loudness();
        return loudness;
    };
    EXPECT_NEAR(five(0.01f), 0.5f, 1e-3);
    EXPECT_LT(five(0), 0.25f);
    DestroyNow(horn);
}

TEST_F(SoundTest, MusicAndSmallSoundsStepAsideForAJingle) {
    const Ref<SoundClip> tune = SoundClip::FromSamples(std::vector<int16_t>(20'000, 16384), 1, 1000),
                         jingle = SoundClip::FromSamples(std::vector<int16_t>(2000, 0), 1, 1000);
    source->clip = tune;
    source->loop = true;
    source->Play();
    Loudness();
    EXPECT_NEAR(Loudness(), 0.5f, 1e-3);
    auto* win = SceneObject::Make("win")->Add<SoundSource>();
    win->clip = jingle;
    win->Play();
    Loudness(200);
    EXPECT_NEAR(Loudness(), 0.2f, 1e-3);
    auto* tap = SceneObject::Make("tap")->Add<SoundSource>();
    tap->clip = clip;
    tap->Play();
    EXPECT_NEAR(Loudness(), 0.5f, 1e-3) << "a tap is still heard";
    Loudness(1500);
    for (int i = 0; i < 20; ++i) Loudness();
    EXPECT_NEAR(Loudness(), 0.5f, 1e-3) << "the music comes back";
    for (const auto& each : {tune, jingle}) DestroyNow(each);
}

TEST_F(SoundTest, WhileTheAppIsAwayAllIsSilentAndWaits) {
    source->Play();
    EXPECT_NEAR(Loudness(), 0.5f, 1e-3);
    SoundDevice::SetPaused(true);
    std::vector<float> fading(20);
    SoundDevice::Mix(fading, 1000);
    EXPECT_GT(fading.front(), 0.3f) << "no click";
    EXPECT_EQ(fading.back(), 0);
    const float time = source->Time();
    EXPECT_EQ(Loudness(), 0);
    SoundDevice::SetPaused(false);
    EXPECT_EQ(source->Time(), time);
    EXPECT_NEAR(Loudness(), 0.5f, 1e-3);
}

TEST_F(SoundTest, ADevicePlaysBesideTheFramesAndRestsWhileTheAppIsAway) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(SoundDevice::Start());
    const auto goesOn = [&](float from) {
        for (int patience = 0; patience < 400 && source->Time() <= from; ++patience)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return source->Time() > from;
    };
    source->loop = true;
    source->Play();
    EXPECT_TRUE(goesOn(0));
    SoundDevice::SetPaused(true);
    const float away = source->Time();
    std::this_thread::sleep_for(std::chrono::milliseconds(60));
    EXPECT_EQ(source->Time(), away);
    SoundDevice::SetPaused(false);
    EXPECT_TRUE(goesOn(away));
    SoundDevice::Stop();
}

std::string Wav(uint16_t channels, uint32_t rate, const std::vector<int16_t>& samples) {
    std::string bytes = "RIFF";
    const auto add = [&](auto number) { bytes.append(reinterpret_cast<const char*>(&number), sizeof number); };
    const auto size = static_cast<uint32_t>(samples.size() * 2);
    add(36 + size);
    bytes += "WAVEfmt ";
    add(uint32_t{16}), add(uint16_t{1}), add(channels), add(rate), add(rate * channels * 2),
        add(static_cast<uint16_t>(channels * 2)), add(uint16_t{16});
    bytes += "data";
    add(size);
    for (const int16_t sample : samples) add(sample);
    return bytes;
}

TEST_F(SoundTest, ReadsWaveFiles) {
    const std::string bytes = Wav(2, 22050, {16384, -16384, 0, 32767});
    const Ref<SoundClip> read = SoundClip::FromBytes(bytes);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->channels, 2);
    EXPECT_EQ(read->rate, 22050);
    ASSERT_EQ(read->samples->size(), 4u);
    EXPECT_NEAR((*read->samples)[0], 16384, 33);
    EXPECT_NEAR((*read->samples)[1], -16384, 33);
    LogCapture log;
    for (const std::string& damaged : {std::string(), std::string("RIFF"), bytes.substr(0, 30), std::string(100, 'x')})
        EXPECT_EQ(SoundClip::FromBytes(damaged), nullptr);
    EXPECT_EQ(log.Count("Not a sound"), 4);
    DestroyNow(read);
}

TEST_F(SoundTest, InSpaceItIsHeardFromItsPlace) {
    const auto sides = [&](Vec3 at, float spatial = 1) {
        source->Owner()->SetPosition(at);
        source->spatial = spatial;
        source->Play();
        SoundDevice::Step(0.01f);
        std::vector<float> mixed(128);
        SoundDevice::Mix(mixed, 1000);
        return Vec2(mixed[126], mixed[127]);
    };
    source->loop = true;
    const Vec2 flat = sides({500, 0, 0}, 0);
    EXPECT_EQ(flat.x, flat.y);
    EXPECT_EQ(sides({500, 0, 0}), flat) << "nobody listens from anywhere";
    auto* ears = SceneObject::Make("ears")->Add<SoundListener>();
    const Vec2 near = sides({0, 0, 1}), far = sides({0, 0, 4}), right = sides({4, 0, 0}), left = sides({-4, 0, 0});
    EXPECT_NEAR(near.x, flat.x, 0.01f);
    EXPECT_NEAR(far.x, flat.x / 4, 0.01f);
    EXPECT_GT(right.y, right.x * 3);
    EXPECT_NEAR(left.x, right.y, 0.01f);
    EXPECT_EQ(sides({4, 0, 0}, 0), flat);

    // It comes at a tenth of the speed of sound, and sounds higher.
    const auto heardIn = [&](float doppler) {
        source->spatial = 1, source->doppler = doppler;
        source->Owner()->SetPosition({0, 0, 60});
        source->Stop();
        source->Play();
        for (int i = 0; i < 10; ++i) {
            source->Owner()->SetPosition(source->Owner()->Position() - Vec3(0, 0, 3.43f));
            SoundDevice::Step(0.1f);
        }
        return source->Time();
    };
    EXPECT_GT(std::fmod(heardIn(1) + 1, 1.f), std::fmod(heardIn(0) + 1, 1.f) + 0.05f);
    Destroy(ears->Owner());
}

}  // namespace
