#pragma once
#include <string>
#include <string_view>

namespace engine {

/// A WAV file of such samples: 16 bits each.
std::string WaveFile(std::string_view samples, int channels, int rate);

/// Music is stored as Ogg Vorbis, a tenth of its size: answers the WAV file that it was. All else comes back as it is.
/// From any thread; throws where it is damaged.
std::string ToWave(std::string sound);

}  // namespace engine
