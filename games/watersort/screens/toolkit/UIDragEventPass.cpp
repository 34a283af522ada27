#include "games/watersort/screens/toolkit/UIDragEventPass.h"

#include "engine/canvas/Controls.h"
#include "games/watersort/screens/toolkit/UScrollRect.h"

namespace DrombPuzzle {

void UIDragEventPass::OnDragBegin(PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    isPassing = parentScroll && (m_direction == Direction::Vertical ? std::abs(way.x) > std::abs(way.y)
                                                                    : std::abs(way.y) > std::abs(way.x));
    if (!isPassing) return;
    SetVertical(false);
    PassToParent(parentScroll, &DragBeginHandler::OnDragBegin, event);
}

void UIDragEventPass::OnDrag(PointerEvent& event) {
    if (isPassing) PassToParent(parentScroll, &DragHandler::OnDrag, event);
}

void UIDragEventPass::OnDragEnd(PointerEvent& event) {
    if (!std::exchange(isPassing, false)) return;
    PassToParent(parentScroll, &DragEndHandler::OnDragEnd, event);
    SetVertical(true);
}

void UIDragEventPass::SetVertical(bool on) {
    if (auto* list = Owner()->Get<UScrollRect>()) list->vertical = on;
    if (auto* view = Owner()->Get<ScrollView>()) view->vertical = on;
}

}  // namespace DrombPuzzle
