#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"
#include "shell/widgets/DragRouting.h"

namespace DrombPuzzle {

/// A way shaped like a U, on which levels stand one step apart: one at its lowest point, the next ones up the right
/// side, those before it up the left one. A drag on either side, or across, moves them all; where they end, it moves
/// what lies around the way.
class CircleListMono : public engine::Component, public DragBeginHandler, public DragHandler, public DragEndHandler {
public:
    Ref<SceneObject> parentHandler;  // takes the drags that are of no use here
    FIELDS(parentHandler)

    /// Where something stands that is so many steps beyond the lowest point. `height`: of the whole way.
    static Vec2 GetPointPos(float steps, float height);

    void OnDragBegin(PointerEvent&) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

private:
    static float MoveOf(const PointerEvent& event);
    bool isPassEvent = false;  // this drag is the parent's by now
};

}  // namespace DrombPuzzle
