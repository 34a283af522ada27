#pragma once
#include "engine/anim/BodySprings.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Quib {

class Car;

/// What is seen of a car: it breathes, blinks and looks about while it waits; its body dips and rears, its wheels turn
/// as those of the physics do. Lies on the child that holds the model.
class CarView : public Component {
public:
    /// Presses the body down, or lets it jump up.
    void Kick(float squash) { height.speed -= squash; }
    /// Hops and laughs: it has arrived.
    void Cheer() { cheering = 0; }
    /// Small pupils and a round mouth, for a moment.
    void Frighten() { fright = 0.8f; }
    bool onLine = false;  // which is thicker than it is solid
    /// Where all cars look while a line is drawn; nowhere afterwards.
    static inline std::optional<Vec2> gaze;

    void OnCreated() override;
    void OnLateUpdate() override;

private:
    struct Wheel {
        Ref<SceneObject> seen, real;
        Vec3 rest;
        float turned = 0;
    };
    void Feel(float seconds);
    void Hop(float seconds);
    void TurnWheels(float seconds);
    void Look(float seconds);
    bool LooksLeft() const;

    Ref<Car> car;
    Ref<SceneObject> body, antenna, smile, fear, laugh;
    std::vector<Ref<SceneObject>> eyes, pupils;
    std::vector<Wheel> wheels;
    Vec3 bodyScale, bodyPlace, pupilRest;
    Quat bodyTurn, antennaTurn;
    Spring height, nose, whip, lookX, lookY, lid;
    float lastSpeed = 0, upSpeed = 0, clock = 0, nextBlink = 3;
    float age = 0, cheering = -1, fright = 0, raised = 0;
};

}  // namespace Proj_Quib
