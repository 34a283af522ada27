#pragma once
#include "tools/colourparkinglevels/Layout.h"
#include "tools/colourparkinglevels/Players.h"

namespace ColourLevels {

/// What a level should feel like.
struct Aims {
    float ordinary = 0.7f, plain = 0.8f, dig = 1.5f, close = 0.7f, lull = 4;
    /// 0 is perfect.
    float Miss(const Measure& measure) const;
};

/// A level that is being made: a layout, the colours of its cars, and in which order people come for them.
struct Draft {
    Layout layout;
    std::vector<int> colours;  // by car of the layout
    std::vector<int> order;    // of the layout's rows in the level's file; cars on belts always come last
    std::vector<char> hidden;  // grey cars
    std::vector<char> given;   // cars whose colours stand fast; their ports keep their order, too
    int mixing = 40, spots = 5;

    Level Make() const;
    /// Cars leave in a workable order into three imaginary spots, and chance picks who is served: that can be won.
    void DealOrder(Dice& dice);
    /// Exchanges colours and rows, and keeps what comes nearer to the aims. The same lines judge old and new.
    void Improve(const Aims& aims, int steps, int tries, uint64_t seed, Dice& dice);
    void SortPorts();
};

}  // namespace ColourLevels
