#include "games/colourparking/street/CameraControl.h"

#include "engine/scene/Scenes.h"

namespace Proj_Pelk {

void CameraControl::AddCamera(Camera* camera, int sort, bool isBaseCamera) {
    if (!camera) return;
    std::erase_if(cameraDatas, [](const auto& each) { return !each.second.camera; });  // those of scenes that are gone
    if (!cameraDatas.try_emplace(sort, CameraData{camera, isBaseCamera}).second)
        return Log::Error(Format("There is a camera {0} already", sort));
    RefreshCameraStack();
}

void CameraControl::RefreshCameraStack() {
    const bool anyBase =
        std::any_of(cameraDatas.begin(), cameraDatas.end(), [](const auto& each) { return each.second.isBaseCamera; });
    base = nullptr;
    for (const auto& [sort, each] : cameraDatas) {
        Camera* camera = each.camera.Get();
        if (each.isBaseCamera || (!base && !anyBase)) {
            camera->base = nullptr;
            base = camera;
        } else if (base) {
            camera->base = base;
            camera->depth = static_cast<float>(sort);
        } else {
            Destroy(camera->Owner());  // it would lie below everything
        }
    }
}

void KRSCamera::OnCreated() {
    if (isDontDestroy) Scenes::KeepAlways(Owner());
    CameraControl::I().AddCamera(Owner()->Get<Camera>(), sort, isBaseCamera);
}

}  // namespace Proj_Pelk
