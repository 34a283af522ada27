#pragma once

namespace Proj_Tavik {

/// What a feature may hear of levels: its controller derives from this and stands in the list of `start/Features.cpp`.
class LevelEvents {
public:
    virtual ~LevelEvents() = default;
    /// In whatever mode, before the board comes.
    virtual void OnLevelBegins() {}
    /// The board of a normal level stands.
    virtual void OnRoadLevelStands() {}
    /// What was due before it has been shown: the player plays.
    virtual void OnRoadLevelStarts() {}
    /// A normal level was won, and counts already.
    virtual void OnRoadLevelWon() {}
    /// Another one is next: the last one was won or skipped.
    virtual void OnRoadLevelNext() {}
    /// A tester has chosen it.
    virtual void OnRoadLevelChosen() { OnRoadLevelNext(); }

    /// `LevelEvents::TellAll(&LevelEvents::OnRoadLevelWon)`
    static void TellAll(void (LevelEvents::*event)());
};

}  // namespace Proj_Tavik
