#include "engine/draw/Quality.h"

#include <algorithm>

#include "engine/device/Device.h"

namespace engine {

namespace {

constexpr Quality levels[] = {{"Low", 4, 1, 1}, {"Medium", 4, 2, 1.25f}, {"High", 8, 4, 1.5f}};

struct {
    int level = 0, screen = 0;
} chosen;

const Quality& Level(int level) { return levels[std::clamp(level, 0, int(std::size(levels)) - 1)]; }

}  // namespace

std::span<const Quality> Quality::Levels() { return levels; }
const Quality& Quality::Now() { return Level(Device::Quality()); }
const Quality& Quality::OfScreen() {
    const int level = Device::Quality();
    if (level == chosen.level) return Level(chosen.screen);
    return Level(level < chosen.level ? std::min(level, chosen.screen) : level);  // a step down never draws more
}

void Quality::Choose(int level, bool expensiveChanges) {
    const int screen = static_cast<int>(&OfScreen() - levels);
    Device::SetQuality(level);
    chosen = {level, expensiveChanges ? level : screen};
}

}  // namespace engine
