#pragma once

namespace DrombPuzzle {

class CupItemCtrl;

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
    /// The newest level was lost, or is begun anew.
    virtual void OnTryLost() {}
    /// A level was lost, whichever it is.
    virtual void OnLost() {}
    /// It is left. What has paused it is closed by now.
    virtual void OnLeave() {}
    /// The home screen opens.
    virtual void OnHome() {}
    /// The player has more coins, or fewer.
    virtual void OnCoins() {}
    /// He was given so many, or has spent them where the number is negative.
    virtual void OnPaid(int /*coins*/) {}
    /// He has watched a video to its end. Its reward comes now.
    virtual void OnVideo() {}
    /// He owns another skin.
    virtual void OnSkin() {}
    /// He has taken the reward of the day.
    virtual void OnSignedIn() {}
    /// The records of the first releases can be taken over, before the next save empties them.
    virtual void OnOldRecords() {}

    // --- on the board ---
    /// A level is about to be loaded: `LevelControl` knows its mode and its row.
    virtual void OnLevel() {}
    /// It is about to be laid out, with those tubes.
    virtual void OnLayOut(const std::vector<std::string>& /*tubes*/) {}
    /// Its tubes stand: it begins, or begins anew.
    virtual void OnBoard() {}
    /// They go.
    virtual void OnBoardGone() {}
    /// They are about to begin anew.
    virtual void OnRestart() {}
    /// One of them was tapped.
    virtual void OnTap() {}
    /// The player has added one.
    virtual void OnTubeAdded() {}
    /// The prop was used that alone could be tapped.
    virtual void OnForcedProp() {}
    /// On a level of the path: 1, or -1 for a pour that was taken back.
    virtual void OnPour(int /*pours*/) {}
    /// The tube is complete, and what floated in it comes out.
    virtual void OnDiamond(CupItemCtrl& /*tube*/) {}

    /// `LevelEvents::TellAll(&LevelEvents::OnHome)`
    template <class... Told>
    static void TellAll(void (LevelEvents::*event)(Told...), const std::type_identity_t<Told>&... told) {
        ForAll([&](LevelEvents& hears) { (hears.*event)(told...); });
    }

private:
    static void ForAll(const std::function<void(LevelEvents&)>& tell);
};

}  // namespace DrombPuzzle
