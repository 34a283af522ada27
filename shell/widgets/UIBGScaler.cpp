#include "shell/widgets/UIBGScaler.h"

#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"

namespace UIComponment {

void UIBGScaler::Scaler() {
    Canvas* canvas = Canvas::Of(Owner());
    if (canvas) canvas = canvas->Root();
    if (!canvas || textureOriginSize.x <= 0 || textureOriginSize.y <= 0) return;
    const Vec2 screen = canvas->Owner()->Size(), picture = textureOriginSize;
    Vec2 size;
    if (screen.x / screen.y < picture.x / picture.y) {
        size.y = std::ceil(screen.y);
        size.x = std::ceil(picture.x * size.y / picture.y);
    } else {
        size.x = std::ceil(screen.x);
        size.y = std::ceil(picture.y * size.x / picture.x);
    }
    Owner()->SetAnchors({0.5f, 0.5f});
    Owner()->SetSize(size);

    float shift = 0;
    if (horizontalAnchor == HorizontalAnchor::Left) shift = (screen.x - size.x) * -0.5f;
    if (horizontalAnchor == HorizontalAnchor::Right) shift = (screen.x - size.x) * 0.5f;
    const SceneObject& parent = *Owner()->Parent();
    const Vec2 middle = ScreenToLocal(parent, Device::ScreenSize() / 2, canvas->camera.Get()) - parent.Area().Center();
    Owner()->SetAnchoredPosition(middle + Vec2(shift, 0));
}

}  // namespace UIComponment
