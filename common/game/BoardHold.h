#pragma once

namespace CommonGameModule {

/// Kept by whatever lies over a board: a window has one as a member, so it holds from the tap that opens it until it
/// has gone, also while it loads, also if it can't be loaded; a routine keeps one as long as the player has to choose.
/// The board waits until all have gone, and time may stand so long: what ends by itself counts real seconds.
/// `LevelMsg::OnFullScreenUIClose` tells of that moment.
class BoardHold {
public:
    BoardHold() { ++held; }
    ~BoardHold();
    BoardHold(const BoardHold&) = delete;
    static bool Any() { return held > 0; }

private:
    static inline int held = 0;
};

}  // namespace CommonGameModule
