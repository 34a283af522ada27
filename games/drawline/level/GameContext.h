#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace Proj_Quib {

struct CarObj {
    Ref<SceneObject> yellowCar, blueCar, blackCar;
};
struct CameraPos {
    Vec3 originPos, originRotation, targetPos, targetRotation;
};

/// The level's camera, and its way to the yellow car and back for the skin screens.
struct GameContext {
    static inline OrderedMap<int, CarObj> carList;  // by car skin
    static inline Ref<SceneObject> QuibCamera;
    static inline CameraPos cameraPos;

    static void InitCarList();
    static constexpr float WaySeconds = 1;
    /// Does nothing while the camera is on its way there.
    static void NearCamera(Vec3 car, bool looksLeft);
    /// `onDone` is called once the camera is back; without one, the last that was given.
    static void FarCamera(Delegate<> onDone = {});
    /// Only once the line lies: strokes are read through the camera.
    static void Shake(float strength);
    /// A little closer, towards a car that has arrived.
    static void Applaud(Vec3 car);

private:
    static inline Tween moveTween, rotateTween;
    static inline Delegate<> onFarDone;
};

}  // namespace Proj_Quib
