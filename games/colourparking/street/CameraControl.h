#pragma once
#include "engine/draw/Camera.h"
#include "framework/core/games/ControlBase.h"

namespace Proj_Pelk {

/// Arranges the cameras of all scenes: one base, the others drawn over it by their numbers.
class CameraControl : public GameFramework::ControlBase<CameraControl> {
public:
    /// A number that a living camera bears is refused with an error line.
    void AddCamera(Camera* camera, int sort, bool isBaseCamera);

private:
    struct CameraData {
        Ref<Camera> camera;
        bool isBaseCamera = false;
    };
    void RefreshCameraStack();
    std::map<int, CameraData> cameraDatas;  // by their numbers
    Ref<Camera> base;
};

/// Announces the camera on its object.
class KRSCamera : public Component {
public:
    int sort = 0;
    bool isBaseCamera = false;
    bool isDontDestroy = false;  // it stays when scenes change
    FIELDS(sort, isBaseCamera, isDontDestroy)
    void OnCreated() override;
};

}  // namespace Proj_Pelk
