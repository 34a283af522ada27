#pragma once

namespace engine {
class SceneObject;
}

namespace Proj_Quib {

/// How a car is lost, by what it has touched: a bang where nothing else is said.
struct Mishap {
    enum class End { Sooty, Swims, FliesOff } end = End::Sooty;
    int effect = 112, sound = 1007;

    static Mishap InWater() { return {End::Swims, 116, 1008}; }
    static Mishap OnThorns() { return {End::FliesOff, 117, 1009}; }
};

/// The car is out of play; its picture plays on until the level comes again.
void ShowLostCar(const engine::SceneObject& car, Mishap::End end);

}  // namespace Proj_Quib
