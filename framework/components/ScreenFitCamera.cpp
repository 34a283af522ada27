#include "framework/components/ScreenFitCamera.h"

#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace GameFramework {

void ScreenFitCamera::OnFirstFrame() {
    auto* camera = Owner()->Get<Camera>();
    if (!camera) return;
    const float aspect = Device::ScreenSize().x / Device::ScreenSize().y;
    camera->orthographicSize = std::max(camera->orthographicSize, devWidth / (2 * aspect));
}

}  // namespace GameFramework
