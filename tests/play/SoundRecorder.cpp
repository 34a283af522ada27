#include "tests/play/SoundRecorder.h"

#include <filesystem>
#include <fstream>

#include "engine/assets/Bytes.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"

std::unique_ptr<SoundRecorder> SoundRecorder::IfWanted() {
    if (!std::getenv("PLAY_SOUND")) return nullptr;
    auto made = std::make_unique<SoundRecorder>();
    SoundDevice::SetListener([recorder = made.get()](std::span<const float> frame) {
        recorder->heard.insert(recorder->heard.end(), frame.begin(), frame.end());
    });
    return made;
}

void SoundRecorder::Note(const std::string& what) {
    list += std::to_string(heard.size() / 2 * 1000 / SoundDevice::Rate) + ' ' + what + '\n';
}

void SoundRecorder::LookAround() {
    for (const Touch& touch : Input::Touches())
        if (touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Ended)
            Note(touch.phase == TouchPhase::Began ? "touch" : "release");
    const auto before = std::exchange(playing, {});
    for (SoundSource* source : Scenes::FindComponents<SoundSource>()) {
        if (!source->Playing()) continue;
        const Sound now{source, source->clip ? source->clip->Name() : "", source->Time(), source->loop};
        const auto known = std::ranges::find(before, now.source, &Sound::source);
        if (known == before.end() || (now.time < known->time && !now.loop))
            Note(now.name + Format(", volume {0}%, pitch {1}%", std::lround(source->volume * 100),
                                   std::lround(source->pitch * 100)));
        playing.push_back(now);
    }
    for (const Sound& sound : before)
        if (sound.loop && !(sound.source && sound.source->Playing())) Note(sound.name + " ends");
}

SoundRecorder::~SoundRecorder() {
    SoundDevice::SetListener(nullptr);
    const auto* test = testing::UnitTest::GetInstance()->current_test_info();
    const std::filesystem::path shots =
        (std::filesystem::path(Device::ContentFolder()) / "../../shots").lexically_normal();
    std::filesystem::create_directories(shots);
    const std::string name = shots / (test ? std::string(test->test_suite_name()) + "." + test->name() : "play");

    std::string samples;
    for (const float sample : heard)
        Append(samples, static_cast<int16_t>(std::lround(32767 * std::clamp(sample, -1.f, 1.f))));
    std::string head = "RIFF";
    Append(head, static_cast<uint32_t>(36 + samples.size()));
    head += "WAVEfmt ";
    for (const uint32_t number :
         {16u, 1u | 2u << 16, uint32_t{SoundDevice::Rate}, 4u * SoundDevice::Rate, 4u | 16u << 16})
        Append(head, number);
    head += "data";
    Append(head, static_cast<uint32_t>(samples.size()));
    std::ofstream(name + ".wav", std::ios::binary) << head << samples;
    std::ofstream(name + ".txt") << list;
}
