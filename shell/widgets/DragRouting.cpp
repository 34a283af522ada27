#include "shell/widgets/DragRouting.h"

#include "engine/canvas/Canvas.h"

float CanvasUnits(const SceneObject* object, float pixels) {
    Canvas* canvas = Canvas::Of(object);
    const float scale = canvas ? canvas->Root()->PixelScale() : 1;
    return scale > 0 ? pixels / scale : pixels;
}

void HandDragTo(SceneObject* target, PointerEvent& event) {
    SceneObject* taker = Pointers::Taker<DragHandler>(target);
    if (!taker) return;
    event.dragged = taker;
    Pointers::SendTo(taker, &DragBeginHandler::OnDragBegin, event);
}
