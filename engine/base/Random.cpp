#include "engine/base/Random.h"

namespace engine {

// The arithmetic is written out because the standard distributions differ between libraries, and a seed must give the
// same draws everywhere.
int Random::Range(int least, int most) {
    if (least > most) std::swap(least, most);
    const uint64_t count = static_cast<uint64_t>(static_cast<int64_t>(most) - least) + 1;
    const uint64_t fair = UINT64_MAX - UINT64_MAX % count;
    uint64_t draw = engine();
    while (draw >= fair) draw = engine();
    return static_cast<int>(least + static_cast<int64_t>(draw % count));
}

float Random::Range(float least, float most) {
    return least + (most - least) * static_cast<float>(static_cast<double>(engine() >> 11) * 0x1.0p-53);
}

Random& Random::I() {
    static Random random(std::random_device{}());
    return random;
}

}  // namespace engine
