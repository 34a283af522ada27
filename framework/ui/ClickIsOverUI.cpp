#include "framework/ui/ClickIsOverUI.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/PointerEvents.h"

namespace GameFramework {

bool ClickIsOverUI::IsPointerOverUIObject(Vec2 screen) { return !Pointers::On() || !Pointers::HitsAt(screen).empty(); }

bool ClickIsOverUI::IsPointerOverUIObject(const Canvas& canvas, Vec2 screen) {
    const auto hits = Pointers::HitsAt(screen);
    return std::any_of(hits.begin(), hits.end(), [&](const SceneObject* hit) { return Canvas::Of(hit) == &canvas; });
}

}  // namespace GameFramework
