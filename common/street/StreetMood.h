#pragma once
#include "engine/anim/BodySprings.h"
#include "engine/draw/Sun.h"
#include "engine/draw/WorldParticles.h"
#include "engine/tween/Tween.h"

namespace CommonGameModule {

/// What is seen of a car, and the springs that feel how it lands.
struct CarBody {
    Ref<SceneObject> body;
    Ref<BodySprings> springs;
};

/// Cars drop onto a board that comes to light, from the far end on.
void DropIn(const std::vector<CarBody>& cars);

/// So many bits from that place; a street without them stays as it is.
void Burst(WorldParticles* bits, Vec3 at, int count);

/// A lost level loses colour and light, until there is another chance.
class Gloom {
public:
    ~Gloom() { fading.Stop(); }
    void Begin(Sun* over);
    void End();

private:
    void Shade(float part);
    Ref<Sun> sun;
    float saturation = 1;
    Vec3 light;
    Tween fading;
};

}  // namespace CommonGameModule
