#include "games/watersort/sticks/screens/CircleListMono.h"

#include "engine/device/Device.h"
#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"

namespace DrombPuzzle {

Vec2 CircleListMono::GetPointPos(float steps, float height) {
    constexpr float Half = 300, Arc = 300, SideStep = 0.2f;  // half its width, height of its bow, part of a side
    const float away = std::abs(steps);
    if (away <= 1) return {Half * steps, Arc * steps * steps};
    return {std::copysign(Half, steps), Arc + (away - 1) * SideStep * (height - Arc)};
}

/// Parts of the screen, forward above 0: up the left side, down the right one.
float CircleListMono::MoveOf(const PointerEvent& event) {
    const Vec2 screen = Device::ScreenSize(), moved = event.movement;
    if (std::abs(moved.x) > std::abs(moved.y)) return -moved.x / screen.x;
    return (event.position.x > screen.x / 2 ? -moved.y : moved.y) / screen.y;
}

void CircleListMono::OnDragBegin(PointerEvent&) {
    isPassEvent = false;
    StickModelLevelUICtrl::Instance().StopMoving();
}

void CircleListMono::OnDrag(PointerEvent& event) {
    if (!isPassEvent && !StickModelLevelUICtrl::Instance().SetItemPos(MoveOf(event))) return;
    if (!std::exchange(isPassEvent, true)) PassToParent(parentHandler, &DragBeginHandler::OnDragBegin, event);
    PassToParent(parentHandler, &DragHandler::OnDrag, event);
}

void CircleListMono::OnDragEnd(PointerEvent& event) {
    StickModelLevelUICtrl::Instance().NormalItemPos();
    if (std::exchange(isPassEvent, false)) PassToParent(parentHandler, &DragEndHandler::OnDragEnd, event);
}

}  // namespace DrombPuzzle
