#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace Proj_Sarn {

/// The fridge's door. On the fridge, beside the box that is tapped.
class FridgeAni : public Component {
public:
    Ref<SceneObject> FridegDoor;
    Vec3 openDoorRot{0, -179, 0};
    FIELDS(FridegDoor, openDoorRot)
    void OpenFridge();
    void CloseFridge();
    /// At once, for the next level.
    void Shut();

private:
    void FallShut();
};

/// The mirror of a cabinet, which slides aside.
class CabinetAni : public Component {
public:
    Ref<SceneObject> Mirror;
    Vec3 openMirrorPos{15.5f, 0, 0}, closedMirrorRot{-90, 0, 180};
    FIELDS(Mirror, openMirrorPos, closedMirrorRot)
    void OpenMirror();
    void CloseMirror();
    void Shut();

private:
    void SlideShut();
};

/// The face of a fridge or cabinet: it blinks, shuts its eyes when something bumps, and jumps for joy when all is
/// packed.
class FurnitureFace : public Component {
public:
    Vec3 middle;  // of the furniture's foot, around which it sways
    Ref<SceneObject> leftEye, rightEye;
    FIELDS(middle, leftEye, rightEye)
    void OnEnabled() override;
    void OnDisabled() override;
    void ShutEyes(float seconds);
    /// Nods, as when a drawer thumps into it.
    void Nod();
    /// Comes down to where it stands.
    void Arrive();
    void Cheer();

private:
    Routine Blink();
    void Begin();
    void Pose(float lift, Vec3 degrees, Vec3 size);
    Vec3 rest, eyeSize{1, 1, 1};
    Tween motion;
};

}  // namespace Proj_Sarn
