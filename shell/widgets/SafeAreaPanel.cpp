#include "shell/widgets/SafeAreaPanel.h"

#include "engine/device/Device.h"

void SafeAreaPanel::OnCreated() {
    const Rect safe = Device::SafeArea();
    const Vec2 screen = Device::ScreenSize();
    if (screen.x <= 0 || screen.y <= 0) return;
    SceneObject* fitted = target ? target.Get() : Owner();
    fitted->SetAnchors({safe.x / screen.x, safe.y / screen.y}, {safe.Right() / screen.x, safe.Top() / screen.y});
}
