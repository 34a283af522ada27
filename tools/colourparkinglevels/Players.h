#pragma once
#include "games/colourparking/rules/Puzzle.h"
#include "tools/colourparkinglevels/Dice.h"

namespace ColourLevels {

using namespace Proj_Pelk::Rules;

/// A level as players meet it.
struct Level : Puzzle {
    int mixing = 0;  // percent, see `ShuffleWithClumps`
    int seen = 20;   // people in the visible line
    /// Another one each time.
    Line MakeLine(Dice& dice) const;
};

/// Digs out the nearest car of the first one's colour. True when he wins.
bool OrdinaryWins(const Level& level, const Line& line, Dice& dice, float* gotAway = nullptr);
/// The next tap of somebody who looks two plans ahead within the visible line; -1 when he sees none.
int CarefulTap(const Level& level, const Line& line, const Position& position);

/// Whether somebody who knows everything would win, each time with another line.
bool AlwaysWon(const Level& level, int tries);

/// What a level feels like: means over many lines, as each try has another one.
struct Measure {
    float solvable = 0;               // by somebody who knows everything
    float careful = 0, ordinary = 0;  // tries that they win
    float gotAway = 0;                // people at the end of an ordinary game
    float plain = 0;                  // taps for which a car of the first one's colour stands open
    float dig = 0;                    // most cars that stand before a needed one
    float close = 0;                  // times that a game falls to one free spot and comes back to three
    float lull = 0;                   // longest row of taps that leave all spots empty
    float idle = 0;                   // share of such taps

    static Measure Of(const Level& level, int tries, uint64_t seed);
};

}  // namespace ColourLevels
