#include "engine/sound/SoundFile.h"

#include <vorbis/vorbisfile.h>

#include "engine/assets/Bytes.h"

namespace engine {

namespace {

/// What stands before so many bytes of samples.
std::string WaveHead(size_t size, int channels, int rate) {
    std::string wave = "RIFF";
    Append(wave, uint32_t(36 + size));
    wave += "WAVEfmt ";
    const auto count = uint32_t(channels);
    for (const uint32_t number :
         {16u, 1u | count << 16, uint32_t(rate), uint32_t(rate) * count * 2, count * 2 | 16u << 16})
        Append(wave, number);
    wave += "data";
    Append(wave, uint32_t(size));
    return wave;
}

}  // namespace

std::string WaveFile(std::string_view samples, int channels, int rate) {
    return WaveHead(samples.size(), channels, rate).append(samples);
}

std::string ToWave(std::string sound) {
    if (!sound.starts_with("OggS")) return sound;
    std::string_view rest = sound;
    const auto read = [](void* into, size_t size, size_t count, void* from) {
        auto& rest = *static_cast<std::string_view*>(from);
        const size_t taken = std::min(size * count, rest.size());
        std::memcpy(into, rest.data(), taken);
        rest.remove_prefix(taken);
        return taken / size;
    };
    OggVorbis_File file;
    if (ov_open_callbacks(&rest, &file, nullptr, 0, {read, nullptr, nullptr, nullptr}) != 0)
        throw std::runtime_error("isn't Ogg Vorbis");
    const std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> open(&file, ov_clear);
    const vorbis_info info = *ov_info(&file, -1);

    // Its samples are megabytes: they come right behind the head, which gets their size at the end.
    std::string wave;
    wave.reserve(sound.size() * 12);  // a little more than it mostly needs
    wave += WaveHead(0, info.channels, int(info.rate));
    const size_t head = wave.size();
    std::array<char, 16384> some;
    int section = 0;
    for (long got = 1; got != 0; wave.append(some.data(), size_t(got))) {
        got = ov_read(&file, some.data(), int(some.size()), 0, 2, 1, &section);
        if (got < 0) throw std::runtime_error("is damaged music");
    }
    return wave.replace(0, head, WaveHead(wave.size() - head, info.channels, int(info.rate)));
}

}  // namespace engine
