#include "framework/ui/ScreenFit.h"

#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

void CameraAdjust::OnFirstFrame() {
    auto* camera = Owner()->Get<Camera>();
    const Vec2 screen = Device::ScreenSize();
    if (!camera || ManualWidth <= 0 || ManualHeight <= 0 || screen.x <= 0) return;
    const auto width = static_cast<float>(ManualWidth), height = static_cast<float>(ManualHeight);
    const float fitted =
        screen.y / screen.x > height / width ? static_cast<float>(RoundToEven(width / screen.x * screen.y)) : height;
    (camera->orthographic ? camera->orthographicSize : camera->fieldOfView) *= fitted / height;
}

float AdaptiveBangs::ComputeScreenRatio() {
    const Vec2 screen = Device::ScreenSize();
    currScreenRote = AppSetting::IsPortrait ? screen.y / screen.x : screen.x / screen.y;
    CLog::ReleaseLog("宽高比：" + ToText(currScreenRote));
    return currScreenRote;
}

void AdaptiveBangs::OnFirstFrame() { Adapt(Owner()); }

void AdaptiveBangs::Adapt(SceneObject* panel) const {
    const float inset = ComputeScreenRatio() > 2 ? 85 : 0;
    CLog::ReleaseLog("刘海屏适配高度:" + ToText(inset));
    AppSetting::BangsPixel = inset;
    AppSetting::IsBangs = inset != 0;
    if (!IsNeedAdaptiveBangs) return;
    const Vec2 away = AppSetting::IsPortrait ? Vec2(0, inset) : Vec2(inset, 0);
    const bool upperEnd = AppSetting::IsPortrait || IsDoubleEnded, lowerEnd = !AppSetting::IsPortrait || IsDoubleEnded;
    panel->SetOffsets(panel->OffsetMin() + (lowerEnd ? away : Vec2()), panel->OffsetMax() - (upperEnd ? away : Vec2()));
}

}  // namespace GameFramework
