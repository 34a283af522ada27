#pragma once
#include "engine/scene/Component.h"

// Components that only say what an object is.
namespace Proj_Quib {

class Car;

/// Deadly for cars: water, thorns.
class NowTest : public Component {};
/// A coin of a special level.
class JinBi : public Component {};
/// Of two mirrors the yellow car leaves one and comes out of the other.
class MagicMirror : public Component {};
class RagdollDeath : public Component {};
class PlayerCar : public Component {};
class BuleCar : public Component {};
class CarBase : public Component {};

/// On the camera of a special level.
class SpecialLevel : public Component {
public:
    Ref<Car> car;  // the yellow one
};

}  // namespace Proj_Quib
