#pragma once

namespace DrombPuzzle {

/// What a feature may hear of: its controller derives from this and stands in the list of `start/Features.cpp`. Here it
/// unlocks, counts, and queues its popups for the home screen.
class LevelEvents {
public:
    virtual ~LevelEvents() = default;
    /// The table of the path's levels has been read, some frames after the start.
    virtual void OnPathRead() {}
    /// A level was won or skipped, in whatever mode. `LevelControl` knows the next one already.
    virtual void OnLevelWon() {}
    /// The player's progress has risen with it.
    virtual void OnNewLevel() {}
    /// The home screen opens.
    virtual void OnHome() {}

    /// `LevelEvents::TellAll(&LevelEvents::OnHome)`
    static void TellAll(void (LevelEvents::*event)());
};

}  // namespace DrombPuzzle
