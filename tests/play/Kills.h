#pragma once
#include <functional>
#include <string>

#include "tests/play/PlayDriver.h"

/// Phones end apps without asking, and batteries run empty. Plays on and kills the app in frames that nobody has
/// chosen: each time, what the player owns is as it was then or shortly before, and never a mix of the two. KILLS=40
/// looks longer.
struct Kills {
    PlayDriver& game;
    /// All that belongs together, as text.
    std::function<std::string()> owned;
    /// From the start of the app to the board.
    std::function<bool()> open;
    /// Goes on playing for a while.
    std::function<void()> play;

    void Run() const;
};
