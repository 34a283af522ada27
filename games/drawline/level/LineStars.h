#pragma once
#include "games/drawline/data/ConfigRows.h"

namespace Proj_Quib::Level {

/// What a line of some length earns, and how much of the length bar it has used up.
struct LineStars {
    int stars;
    float used;  // 0 to 1
};

inline LineStars StarsFor(double length, const LevelConfig& row) {
    const auto between = [length](double from, double to) { return static_cast<float>((length - from) / (to - from)); };
    if (length <= row.LineLength_3) return {3, 0.269f * between(0, row.LineLength_3)};
    if (length <= row.LineLength_2) return {2, 0.269f + 0.321f * between(row.LineLength_3, row.LineLength_2)};
    if (length <= row.LineLength_1) return {1, 0.59f + 0.329f * between(row.LineLength_2, row.LineLength_1)};
    return {1, 0.919f + 0.081f * between(row.LineLength_1, row.MaxLineLength)};
}

}  // namespace Proj_Quib::Level
