#pragma once
#include "engine/physics/Body2D.h"
#include "engine/physics/Contacts2D.h"

// Things of special levels that move or count by themselves.
namespace Proj_Quib {

/// Runs from the end of the stroke; the seconds are shown by the in-level screen.
class CountDown : public Component {
public:
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    void Begin() { running = true; }
    void Tell(bool visible) const;
    bool passWithinTime = false, running = false;
    float remaining = 7, secondTimer = 0;
};

/// A scooter: drives to the left once the line lies, and must not meet a bomb.
class HuaBanChe : public Component, public ContactHooks2D {
public:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnCollision2D(const Contact2D& contact) override;

private:
    void Drive();
    Ref<Body2D> body;
    bool driving = false;
};

/// An oil drum: only a line gets it rolling.
class YouTong : public Component, public ContactHooks2D {
public:
    void OnFirstFrame() override;
    void OnCollision2D(const Contact2D& contact) override;
};

/// A bystander. Whoever hits one begins the level again.
class PeopleAnimation : public Component, public ContactHooks2D {
public:
    void OnFirstFrame() override;
    void OnCollision2D(const Contact2D& contact) override;

private:
    bool alive = true;
    static inline bool someoneDied = false;  // of all in the level
};

/// Pushes itself to the right, and whatever is tagged so out of the level.
class CarMove : public Component, public ContactHooks2D {
public:
    float pushForce = 5;
    void OnCreated() override;
    void OnFixedStep() override;
    void OnStay2D(const Contact2D& contact) override;
};

}  // namespace Proj_Quib
