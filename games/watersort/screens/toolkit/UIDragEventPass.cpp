#include "games/watersort/screens/toolkit/UIDragEventPass.h"

#include "games/watersort/screens/toolkit/DragRouting.h"

namespace DrombPuzzle {

void UIDragEventPass::OnDragBegin(PointerEvent& event) {
    if (event.dragged != Owner()) return;  // the scroller beside it has been quicker
    const Vec2 way = event.position - event.pressPosition;
    const bool across =
        m_direction == Direction::Vertical ? std::abs(way.x) > std::abs(way.y) : std::abs(way.y) > std::abs(way.x);
    if (across) HandDragTo(parentScroll.Get(), event);
}

}  // namespace DrombPuzzle
