#pragma once

namespace Proj_Quib::Level {

/// Level numbers grow for ever; the tables end at 100. From 101 on, levels 31 to 100 come again in the same order.
constexpr int MapLevel(int level, int loop) {
    if (level <= 0) return 1;
    return level < 32 ? level : 31 + (level - 31) % loop;
}

/// After each fifth level a special one is offered; there are 20 of them, which come again.
constexpr int SpecialLevelOf(int level) {
    const int passed = level - 1;
    return (passed < 101 ? passed : (passed - 1) % 100 + 1) / 5;
}

/// The look changes every ten levels.
constexpr int BackgroundOf(int level, int count) { return count > 0 ? (level > 0 ? (level - 1) / 10 : 0) % count : 0; }

}  // namespace Proj_Quib::Level
