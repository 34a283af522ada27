#pragma once
#include "engine/anim/ClipPlayer.h"
#include "engine/base/Value.h"
#include "engine/physics/Contacts2D.h"
#include "engine/physics/WheelJoint2D.h"
#include "games/drawline/play/cars/LostCar.h"
#include "games/drawline/play/props/Markers.h"

namespace Proj_Quib {

enum class FalgColor : int { Yellow = 0, Blue = 1 };

/// A car on two driven wheels. It waits while the player draws; once it drives, physics decides. With a scale of 1 it
/// looks and drives to the left, with -1 to the right.
class Car : public Component, public ContactHooks2D {
public:
    // set in the template
    Ref<WheelJoint2D> wheel1, wheel4;
    Ref<ClipPlayer> Cg, WheelCg1, WheelCg4;  // while it waits
    float speed = 30;                        // of the push
    float motoForce = 1000;                  // degrees a second
    FIELDS(wheel1, wheel4, Cg, WheelCg1, WheelCg4, speed, motoForce)

    bool complete = false;  // has arrived
    bool IsCanBoom() const { return isCanBoom; }
    void SetIsCanBoom(bool can) { isCanBoom = can; }
    Body2D* rig() const { return body.Get(); }

    virtual void PlayCar(bool push);
    /// Bursts, if it is still in play; with `restart` the level begins again.
    virtual void Boom(bool restart);
    virtual void ReStartData();
    void OnShowGas(int trail);

    void OnCreated() override;
    void OnDestroyed() override;
    void OnFixedStep() override;
    void OnEnter2D(const Contact2D& contact) override;
    void OnCollision2D(const Contact2D& contact) override;

protected:
    virtual void InitBody();
    virtual void OnAddCurCar() {}
    void JoinCurLevelCar();
    void JoinWinCar();
    bool LooksLeft() const;
    /// While it may arrive, burst or fall.
    bool InPlay() const;
    void SwitchMotors(bool on);
    void SetMotorSpeeds();
    void Push();
    void ShowEffects();
    void PlayGas();
    void Arrive(FalgColor colour);
    void Leave(const char* why);

    Ref<Body2D> body;
    bool isCanBoom = true;
    /// How it ends, by what it has touched: a bang where nothing else is said.
    Mishap mishap;
    bool AddForce = false;  // in each step

private:
    void CheckMotoSpeed();
    void OnAddCurCarMessage() { OnAddCurCar(); }
    void OnShowGasMessage(const Args& args) { OnShowGas(args[0].As<int>()); }
    Routine DelayedBoom();

    Ref<SceneObject> Effect1, Effect2;
    std::vector<Ref<SceneObject>> trailList;
};

class BluCar : public Car {
public:
    void PlayCar(bool push) override;
    void OnFixedStep() override;
    void OnEnter2D(const Contact2D& contact) override;
    FIELDS_OF(Car)

protected:
    void OnAddCurCar() override;
};

/// Has no goal; stops at markers and at other cars.
class NpcCar : public Car {
public:
    void PlayCar(bool push) override;
    void OnEnter2D(const Contact2D&) override {}
    void OnCollision2D(const Contact2D& contact) override;
    FIELDS_OF(Car)

protected:
    void OnAddCurCar() override { JoinCurLevelCar(); }
};

}  // namespace Proj_Quib
