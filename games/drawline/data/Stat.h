#pragma once

namespace Proj_Quib {

/// Statistics of draw-a-line. Special levels name some as conditions, which count from 0 in each attempt.
struct Stat {
    static constexpr int Coins = 100000;  // in the purse
    static constexpr int Arrived = 100002, SecondsPassed = 100003, BombPlaced = 100005;
    static constexpr int DrumHit = 100006, ScooterHit = 100007, CoinsTaken = 100008;
};

}  // namespace Proj_Quib
