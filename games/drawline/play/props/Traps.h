#pragma once
#include "engine/physics/Body2D.h"
#include "engine/physics/Contacts2D.h"

// Traps: what a button, or in special levels the end of the stroke, sets off.
namespace Proj_Quib {

class NpcCar;

class TrapBase : public Component {
public:
    virtual void Trigger() = 0;
    virtual bool IsReady() const { return true; }
    virtual void OnTrapStart() {}
    void Excute() { Trigger(); }
    void OnFirstFrame() override { OnTrapStart(); }
};

/// Flies until it touches something, then falls: straight ahead, or, with weight, in a bow.
class Shell : public Component, public ContactHooks2D {
public:
    bool moveNoGravity = false;  // straight; needs no button to be allowed to fly
    FIELDS(moveNoGravity)

    void move();
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnFixedStep() override;
    void OnCollision2D(const Contact2D& contact) override;

private:
    bool alive = true, moving = false, thrown = false, firstSound = true;
    Ref<Body2D> body;
};

class Cannon : public TrapBase {
public:
    Ref<Shell> shell;
    FIELDS(shell)
    void Trigger() override;
};

/// Its second child is the platform, which goes between the heights 0 and 0.83 of the lift's own units. All lifts of a
/// level go the same way.
class Elevator : public TrapBase {
public:
    void Trigger() override;
    void OnFirstFrame() override;
    void OnFixedStep() override;

private:
    SceneObject* Platform() const;
    bool firstSound = true;
    float travelled = -1;  // seconds since it started; below 0 it stands
    Vec3 from, to;
};

/// Hangs until it is set off.
class BombShell : public TrapBase, public ContactHooks2D {
public:
    bool rotateMove = false;
    float rotateMoveSpeed = 0;
    bool followNpcCarMove = false;  // hovers above the first car without a goal
    FIELDS(rotateMove, rotateMoveSpeed, followNpcCarMove)

    void Trigger() override { StartMove(); }
    void StartMove();
    void Bomb();
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnFixedStep() override;
    void OnCollision2D(const Contact2D& contact) override;
    void OnEnter2D(const Contact2D& contact) override;

private:
    static constexpr float torque = -150;
    bool following = true;
    Ref<Body2D> body;
    Ref<NpcCar> followed;
};

/// Sets its traps off. The cap, a child, feels the touch.
class trapButton : public Component {
public:
    std::vector<Ref<TrapBase>> Pao;
    std::vector<std::string> traps;  // the same by the names of their objects, for scenes
    FIELDS(Pao, traps)
    void TrapTrigger();
    void OnFirstFrame() override;
};
class ButtonElv : public Component, public ContactHooks2D {
public:
    void OnCollision2D(const Contact2D& contact) override;
};

}  // namespace Proj_Quib
