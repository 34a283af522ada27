#pragma once
#include "games/watersort/screens/toolkit/DragRouting.h"

namespace DrombPuzzle {

/// Beside a scroller that lies in another one: drags across its own direction go to the outer one, as a whole.
class UIDragEventPass : public Component, public DragBeginHandler, public DragHandler, public DragEndHandler {
public:
    enum class Direction : int { Horizontal, Vertical };
    Ref<SceneObject> parentScroll;
    Direction m_direction = Direction::Vertical;  // of the scroller beside it
    FIELDS(parentScroll, m_direction)

    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

private:
    void SetVertical(bool on);
    bool isPassing = false;
};

}  // namespace DrombPuzzle
