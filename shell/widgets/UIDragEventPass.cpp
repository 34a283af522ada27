#include "shell/widgets/UIDragEventPass.h"

#include "shell/widgets/DragRouting.h"

void UIDragEventPass::OnDragBegin(PointerEvent& event) {
    if (event.dragged != Owner()) return;  // the scroller beside it has been quicker
    const Vec2 way = event.position - event.pressPosition;
    const bool across =
        m_direction == Direction::Vertical ? std::abs(way.x) > std::abs(way.y) : std::abs(way.y) > std::abs(way.x);
    if (across) HandDragTo(parentScroll.Get(), event);
}
