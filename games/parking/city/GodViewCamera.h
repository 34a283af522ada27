#pragma once
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace Proj_Tavik {

/// Looks down on the city: one finger moves it, two come closer, and it goes by itself to the place whose window is
/// open.
class GodViewCamera : public Component {
public:
    float moveSpeed = 2.5f;
    float maxRangeX = 0, minRangeX = 0, maxRangeZ = 0, minRangeZ = 0;  // of its position
    float zoomSpeed = 0.04f;
    float orignalSize = 108.7f;
    float focusTimeSize = 0.5f;  // seconds
    float maxOutDic = 20;        // how far a finger can pull it beyond its range
    float springBackSpeed = 5;
    FIELDS(moveSpeed, maxRangeX, minRangeX, maxRangeZ, minRangeZ, zoomSpeed, orignalSize, focusTimeSize, maxOutDic,
           springBackSpeed)

    static constexpr float LeastSize = 60, MostSize = 210;

    /// The player has come: if he knows the city, it shows him what he could build.
    void InitCamera();
    void ResetCameraPos();
    /// Goes there if it is out of sight: the guide points at it, and no finger moves the city then.
    void BringIntoSight(Vec3 point);

    void OnCreated() override { camera = Owner()->Get<Camera>(); }
    void OnEnabled() override { Input::SetMultiTouch(true); }
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    static bool ScreenIsOpen();
    static bool GuideIsOpen();
    static bool InCity();
    void OnTouchBegin(float x, float y);
    void OnTouchMove(float x, float y);
    void OnTouchEnd(float x, float y);
    void OnPinch(float scale);
    void StepFlick();
    void SpringBack(float& at, float least, float most) const;
    float Damping(float at, float least, float most) const;
    void OnFocusOn(const Args& args);
    void OnFocusOut();
    Tween& SizeTo(float size, float seconds);
    Routine ShowWhatCanBeBuilt();

    Ref<Camera> camera;
    Vec3 target;
    Vec2 previous, latest;  // the finger
    Vec2 flick;
    float flickLength = 0, flickTime = 0, owed = 0;
    float zoomAcceleration = 0;
    bool held = false, flying = false, pinching = false, guided = false, focused = false;
    Tween moving, sizing;
};

}  // namespace Proj_Tavik
