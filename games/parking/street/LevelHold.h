#pragma once

namespace Proj_Tavik {

/// Kept by a window that the player opens over the board, from his tap on. The level waits until all have gone: two may
/// come at once, where the first one still loads.
class LevelHold {
public:
    LevelHold() { ++held; }
    ~LevelHold() { --held; }
    LevelHold(const LevelHold&) = delete;
    static bool Any() { return held > 0; }

private:
    static inline int held = 0;
};

}  // namespace Proj_Tavik
