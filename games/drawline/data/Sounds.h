#pragma once

/// What is heard, by the rows of the sound table.
namespace Proj_Quib::Sounds {

enum Sound : int {
    Music = 1001,
    LiftMoves = 1002,
    CannonFires = 1003,
    Arrival = 1005,
    Win = 1006,
    Boom = 1007,
    Splash = 1008,
    AirGoesOut = 1009,
    Drawing = 2001,  // as long as the finger draws
    PencilDown = 3001,
    Release = 3002,
    Motor = 3003,
    Rolling = 3004,  // on the line, as long as the car does
    Gulp = 3005,
    LineLands = 3006,
    CarLands = 3007,
    PencilScrapes = 3008,
    PencilEmpty = 3009,
    StarFalls = 3010,
    FirstStar = 3011,  // of three that are won
    Coin = 3014,       // rising, from one to the next
    Click = 3015,
    SkinLights = 3016,
    NewSkin = 3017,
};

}  // namespace Proj_Quib::Sounds
