#pragma once
#include "tools/parkinglevels/Shape.h"

namespace ParkingLevels {

/// What a level should be.
struct LevelIdea {
    std::string words;  // what is special about it
    std::string plan = "full";
    Recipe recipe;
    Aim aim;
    int hedges = 0;  // sides of the board: `Side`s
    int people = 0, gates = 0, cones = 0;
    bool limitsSteps = false, limitsTime = false;
    bool knot = false;   // somebody has to be pushed aside
    bool feast = false;  // mirrored, full and easy
    int beforeBus = 0;   // cars that keep it in

    enum Side : int { Left = 1, Far = 2, Right = 4, Near = 8 };

    /// Waves of ten: an idea alone, in use, a climb, a hard one, a breather, three steps up, the hardest, a feast.
    static LevelIdea Of(int level);
    static LevelIdea OfBoss();
    /// Fair and tight, without surprises: their steps or seconds are limited.
    static LevelIdea OfChallenge(int number);
    /// Somewhere in it stands a coach that others keep in. From the second on people cross its way out. Two waves of
    /// five, each with a feast at its end.
    static LevelIdea OfBus(int number);
};

/// One board of it; nothing where it came out with cars that can't leave.
std::optional<Layout> MakeBoard(const LevelIdea& idea, Random& random, float& miss);
/// The first three explain themselves; none for other levels.
std::optional<Layout> TaughtBoard(int level);

/// How different two boards look: about 1 for two that nobody would confuse.
float Apart(const Layout& one, const Layout& other);

}  // namespace ParkingLevels
