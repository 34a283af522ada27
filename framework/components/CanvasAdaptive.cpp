#include "framework/components/CanvasAdaptive.h"

#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "framework/core/settings/AppSetting.h"

namespace GameFramework {

namespace {
float ScreenRatio() { return Device::ScreenSize().x / Device::ScreenSize().y; }
}  // namespace

void CanvasAdaptive::OnCreated() {
    const Vec2 design = Owner()->GetOrAdd<Canvas>()->reference;
    AppSetting::IsPortrait = design.x < design.y;
    AppSetting::isHeightCtrWidthFixedWidth = isHeightCtrWidthFixedWidth;
    Adapt();
}

void CanvasAdaptive::OnUpdate() {
    if (ScreenRatio() != AspectWhRatio) Adapt();
}

void CanvasAdaptive::Adapt() {
    auto* canvas = Owner()->Get<Canvas>();
    AspectWhRatio = ScreenRatio();
    const bool heightGoverns = AppSetting::IsPortrait && AspectWhRatio > canvas->reference.x / canvas->reference.y;
    canvas->SetReference(canvas->reference, heightGoverns ? heightControlsWidthFactor : widthControlsHeightFactor);
    StartRoutine(PrintDesignResolutionInfo());
}

Routine CanvasAdaptive::PrintDesignResolutionInfo() {
    co_await Seconds(1);
    const Vec2 design = Owner()->Get<Canvas>()->reference, screen = Device::ScreenSize();
    Log::Info(
        Format("DesignResolutionInfo:{{designWidth={0}, designHeight={1} , scaleX=0，scaleY=0，scaleWidth={2}, "
               "scaleHeight={3}}}",
               design.x, design.y, screen.x, screen.y));
}

}  // namespace GameFramework
