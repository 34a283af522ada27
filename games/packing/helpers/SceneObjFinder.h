#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "shell/widgets/SoundMixing.h"

namespace Proj_Sarn {

/// Where things are in the game's scene, and how it is seen: as a kitchen with a fridge, or as a bathroom with a
/// cabinet.
class SceneObjFinder : public Component {
public:
    // set in the scene
    Ref<Camera> camera;
    Ref<SceneObject> moveControl;
    Ref<SceneObject> fridgeGo;           // holds the fridge or cabinet of the level
    Ref<SceneObject> BXScene, HZPScene;  // what is around it
    Ref<SoundComponent::SoundMixing> PutSoundMixing, RecallSoundMixing;
    Ref<SceneObject> GridMask;  // darkens what is behind a reward drawer
    // Views; each scene has the ones that fit its models.
    Vec3 fridgeCameraPos{0, 19.66f, -16.42f}, fridgeCameraEuler{9.303f, 0, 0};
    float fridgeFieldOfView = 52;
    Vec3 cabinetCameraPos{0.6f, 40.56f, 17.7f}, cabinetCameraEuler{20.747f, 0, 0};
    float cabinetFieldOfView = 61;
    Vec3 fridgeMovePos{-6.14f, 3.19f, 10.9f}, cabinetMovePos{-6.14f, 18.45f, 38.76f};
    Vec3 fridgeMaskPos{0, 64.3f, -6.7f}, cabinetMaskPos{0, 64.3f, 20.5f};
    FIELDS(camera, moveControl, fridgeGo, BXScene, HZPScene, PutSoundMixing, RecallSoundMixing, GridMask,
           fridgeCameraPos, fridgeCameraEuler, fridgeFieldOfView, cabinetCameraPos, cabinetCameraEuler,
           cabinetFieldOfView, fridgeMovePos, cabinetMovePos, fridgeMaskPos, cabinetMaskPos)

    /// Null outside the game's scene.
    static SceneObjFinder* Instance() { return instance.Get(); }
    void OnCreated() override { instance = this; }
    void OnDestroyed() override {
        if (instance == this) instance = nullptr;
    }

    void SetCamera(bool cabinet, float fieldOfViewScale);
    void ShowGridMask(bool show) {
        if (GridMask) GridMask->SetActive(show);
    }
    void PlayPutAudio() {
        if (PutSoundMixing) PutSoundMixing->PlaySound();
    }
    void PlayRecallAudio() {
        if (RecallSoundMixing) RecallSoundMixing->PlaySound();
    }

private:
    static inline Ref<SceneObjFinder> instance;
};

}  // namespace Proj_Sarn
