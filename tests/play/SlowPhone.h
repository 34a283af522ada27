#pragma once
#include "engine/base/Random.h"
#include "tests/play/PlayDriver.h"

/// A hasty player on a slow phone: he taps two or three of the things that he sees, one right after the other, while
/// what they open still loads, and videos are answered late. Whatever comes of it, patience must lead on then: to a
/// board or a home that answers, with nothing else over it, and with all that is his.
///
/// Each round begins on a new phone, and its seed decides all the rest: SEED=7 plays that one again, ROUNDS=1000 so
/// many.
struct SlowPhone {
    PlayDriver& player;
    /// From the menu, or from where he got on the last time, to where something begins: a level, a result, a home at
    /// which something is due. What comes up there loads slowly by then.
    std::function<bool(Random& dice)> begin;
    /// Whether he stands before a board or a home that answers: a tap or a drag proves it. Asked while time runs and
    /// nothing lies there but what belongs.
    std::function<bool()> answers;
    /// The windows that may lie there then.
    std::vector<std::string> belong;
    /// What was his and is gone, in words; empty where all is there.
    std::function<std::string()> lost = [] { return std::string(); };
    /// What leads on where somebody reads what he taps; most buttons that do bear a name that tells it.
    std::vector<std::string> leadOn = {};
    /// Whether the board takes moves, or its time runs off. It mustn't for long behind a window.
    std::function<bool()> goesOn = [] { return false; };
    /// A quick move on the board, in place of a tap; answers what was done, if it could be.
    std::function<std::string(Random& dice)> move = {};
    /// How often he is hasty in a round. The start of the app takes longer than all else.
    int times = 1;

    /// So many rounds where nobody asks for more.
    void Run(int rounds = 10) const;
};
