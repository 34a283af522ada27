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
};

/// The mirror of a cabinet. It slides aside; one with hinges swings open.
class CabinetAni : public Component {
public:
    Ref<SceneObject> Mirror;
    Vec3 openMirrorPos{15.5f, 0, 0}, closedMirrorRot{-90, 0, 180}, openMirrorRot{-90, 0, 180};
    FIELDS(Mirror, openMirrorPos, closedMirrorRot, openMirrorRot)
    void OpenMirror();
    void CloseMirror();
    void Shut();
};

/// The face of fridges and cabinets: it blinks, shuts its eyes when something bumps, and laughs when all is packed.
class FurnitureFace : public Component {
public:
    Ref<SceneObject> body, leftEye, rightEye;
    FIELDS(body, leftEye, rightEye)
    void OnEnabled() override;
    void ShutEyes(float seconds);
    /// Nods, as when a drawer thumps into it.
    void Nod();
    /// Jumps for joy.
    void Cheer();
    void OnDisabled() override;

private:
    Routine Blink();
    Vec3 rest;
    Vec3 eyeSize{1, 1, 1};
};

}  // namespace Proj_Sarn
