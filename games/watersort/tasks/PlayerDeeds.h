#pragma once

namespace DrombPuzzle {

/// What tasks and titles both count: whoever lets the player do it tells it here, once.
struct PlayerDeeds {
    /// To its end, before its reward.
    static void WatchedVideo();
    /// The reward of the day was taken.
    static void SignedIn();
    static void GotCoins(int coins);
};

}  // namespace DrombPuzzle
