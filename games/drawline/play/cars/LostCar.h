#pragma once
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Sounds.h"

namespace engine {
class SceneObject;
}

namespace Proj_Quib {

/// How a car is lost, by what it has touched: a bang where nothing else is said.
struct Mishap {
    enum class End { Sooty, Swims, FliesOff } end = End::Sooty;
    int effect = Effects::Bang, sound = Sounds::Boom;

    static Mishap InWater() { return {End::Swims, Effects::Splash, Sounds::Splash}; }
    static Mishap OnThorns() { return {End::FliesOff, Effects::Puff, Sounds::AirGoesOut}; }
};

/// The car is out of play; its picture plays on until the level comes again.
void ShowLostCar(const engine::SceneObject& car, Mishap::End end);

}  // namespace Proj_Quib
