#include "shell/widgets/ScrollBarAutoRaw.h"

#include "framework/tools/CLog.h"
#include "shell/widgets/DragRouting.h"

void ScrollBarAutoRaw::OnEnabled() {
    canAutoSet = true;
    trackLength = Owner()->Parent()->Size().y - barLength;
    scrollBarCtrl = objScrollRect ? objScrollRect->Get<IScrollBarCtrl>() : nullptr;
    if (scrollBarCtrl)
        scrollBarCtrl->scrollBar = this;
    else
        CLog::Error("Error:滑动区域必须有继承接口IScrollBarCtrl的组件！！！");
}

void ScrollBarAutoRaw::SetValue(float value) {
    if (canAutoSet) Owner()->SetAnchoredPosition({0, Sign() * trackLength * std::clamp(value, 0.f, 1.f)});
}

void ScrollBarAutoRaw::OnDragBegin(PointerEvent& event) {
    canAutoSet = false;
    lastPointer = event.position;
}

void ScrollBarAutoRaw::OnDrag(PointerEvent& event) {
    const Vec2 way = event.position - lastPointer;
    if (trackLength <= 0) return;
    const float place = Sign() * Owner()->AnchoredPosition().y + Sign() * CanvasUnits(Owner(), way.y);
    const float along = std::clamp(place, 0.f, trackLength);
    if (std::abs(way.x) < std::abs(way.y)) {  // else the list goes ahead, and the bar catches up
        Owner()->SetAnchoredPosition({0, Sign() * along});
        lastPointer = event.position;
    }
    if (scrollBarCtrl)
        scrollBarCtrl->SetContentValue(along / trackLength);
    else
        CLog::Error("Error：滑动控制区域为空！！！");
}

void ScrollBarAutoRaw::SetRectInspectorByDirection() {
    const Vec2 end(0.5f, direction == Direction::TopToBottom ? 1.f : 0.f);
    Owner()->SetAnchors(end);
    Owner()->SetPivot(end);
    Owner()->SetSize({Owner()->Parent()->Size().x, barLength});
    Owner()->SetAnchoredPosition({});
}
