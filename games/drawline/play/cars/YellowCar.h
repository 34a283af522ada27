#pragma once
#include "games/drawline/play/cars/Car.h"

namespace Proj_Quib {

/// The player's car. In special levels it also collects, and has more to be afraid of.
class YellowCar : public Car {
public:
    void PlayCar(bool push) override;
    void OnFixedStep() override;
    void OnUpdate() override;
    void OnEnter2D(const Contact2D& contact) override;
    void OnExit2D(const Contact2D& contact) override;
    void OnCollision2D(const Contact2D& contact) override;
    FIELDS_OF(Car)

protected:
    void InitBody() override;
    void OnAddCurCar() override;

private:
    void GoThroughMirror(const SceneObject& left);
    bool canTeleport = true;
    int mirrorExitCount = 0;
    float stands = 0;  // seconds, though it should drive
};

/// On a wheel, which is a body of its own: its car feels what it touches.
class WheelCol : public Component, public ContactHooks2D {
public:
    void OnCollision2D(const Contact2D& contact) override;
    void OnEnter2D(const Contact2D& contact) override;
};

}  // namespace Proj_Quib
