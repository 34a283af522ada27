/*
 * Makes the row rest on whole items: item i is shown while the content stands at -(itemW + gap) *
 * i, and the end of a drag chooses an index, glides there if need be and reports it. A drag that
 * begins while the view isn't horizontal is handed to the parent instead.
 */
#include "shell/widgets/UScrollRectHor.h"

#include "shell/widgets/DragRouting.h"

void UScrollRectHor::SetData(std::function<void(int)> action, SceneObject* parent, float width, float between) {
    onShowIndex = std::move(action);
    parentScroll = parent;
    itemW = width;
    gap = between;
}

void UScrollRectHor::ShowIndex(int index) {
    if (content) content->SetAnchoredPosition({-(itemW + gap) * static_cast<float>(std::max(0, index)), 0});
}

void UScrollRectHor::OnDragBegin(PointerEvent& event) {
    if (!horizontal) return HandDragTo(parentScroll.Get(), event);
    dragStartX = content->AnchoredPosition().x;
    ScrollView::OnDragBegin(event);
}

void UScrollRectHor::OnDragEnd(PointerEvent& event) {
    if (!Dragging()) return;
    ScrollView::OnDragEnd(event);
    snapTween.Stop();
    const float x = content->AnchoredPosition().x, step = itemW + gap;
    const int last = content->ChildCount() - 1;
    int index = 0;
    if (std::abs(x) >= step * static_cast<float>(last) || Part().x >= 1) {
        index = last;
    } else if (x <= 0) {
        const float steps = std::floor(-x / step);
        // A quarter of an item is enough to go on, but only when dragging onwards: with 826 and
        // 20, -1060 leaves 214 after one step, above 206.5, so item 2; dragging back to the same
        // place gives item 1.
        const bool goesOn = x < dragStartX && -x - steps * step > itemW / 4;
        index = std::min(static_cast<int>(steps) + (goesOn ? 1 : 0), last);
        constexpr float Seconds = 0.2f;
        StopMovement();
        snapTween =
            MoveAnchoredTo(content.Get(), {-step * static_cast<float>(index), 0}, Seconds).SetUnscaled().Under(this);
    }
    if (onShowIndex) onShowIndex(index);
}

void UScrollRectHor::OnDisabled() {
    snapTween.Stop();
    ScrollView::OnDisabled();
}
