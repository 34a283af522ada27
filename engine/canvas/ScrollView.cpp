#include "engine/canvas/Controls.h"
#include "engine/draw/Camera.h"

namespace engine {

namespace {

/// How far the content still follows the finger beyond its edge: less and less.
float Rubber(float beyond, float view) {
    if (view <= 0) return 0;
    return (1 - 1 / (std::abs(beyond) * 0.55f / view + 1)) * view * (beyond < 0 ? -1.f : 1.f);
}

constexpr std::array<float Vec2::*, 2> axes{&Vec2::x, &Vec2::y};

}  // namespace

const SceneObject& ScrollView::View() const { return viewport ? *viewport : *Owner(); }

/// The content's rectangle as the viewport sees it.
Rect ScrollView::ContentArea() const {
    const SceneObject& view = View();
    Vec2 low(1e30f, 1e30f), high(-1e30f, -1e30f);
    for (const Vec3 corner : content->Corners()) {
        const Vec2 at = view.ToLocal(corner);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

/// What the content lacks to cover the viewport, once moved by `moved`. Content smaller than the view rests at the
/// upper left.
Vec2 ScrollView::Missing(Vec2 moved) const {
    const Rect view = View().Area(), area = ContentArea();
    const auto side = [](float low, float high, float viewLow, float viewHigh, bool restsHigh) {
        if (high - low <= viewHigh - viewLow) return restsHigh ? viewHigh - high : viewLow - low;
        return low > viewLow ? viewLow - low : high < viewHigh ? viewHigh - high : 0;
    };
    return {horizontal ? side(area.x + moved.x, area.Right() + moved.x, view.x, view.Right(), false) : 0,
            vertical ? side(area.y + moved.y, area.Top() + moved.y, view.y, view.Top(), true) : 0};
}

void ScrollView::MoveBy(Vec2 way) {
    if (way.x == 0 && way.y == 0) return;
    content->SetAnchoredPosition(content->AnchoredPosition() + way);
}

Vec2 ScrollView::Part() const {
    if (!content) return {0, 1};
    const Rect view = View().Area(), area = ContentArea();
    const float wide = area.width - view.width, high = area.height - view.height;
    return {wide > 0.01f ? Clamp01((view.x - area.x) / wide) : 0, high > 0.01f ? Clamp01((view.y - area.y) / high) : 1};
}

void ScrollView::SetPart(Vec2 part) {
    if (!content) return;
    velocity = {};
    const Rect view = View().Area(), area = ContentArea();
    const float wide = area.width - view.width, high = area.height - view.height;
    Vec2 way;
    if (horizontal && wide > 0) way.x = view.x - part.x * wide - area.x;
    if (vertical && high > 0) way.y = view.y - part.y * high - area.y;
    MoveBy(way);
    Tell();
}

/// A bar is there where there is something to scroll.
void ScrollView::ShowBars(Vec2 part) const {
    if (!horizontalBar && !verticalBar) return;
    const Vec2 view = View().Size(), longer = Vec2(ContentArea().width, ContentArea().height) - view;
    const auto show = [](Slider* bar, float value, bool isNeeded) {
        if (!bar) return;
        if (bar->Owner()->ActiveSelf() != isNeeded) bar->Owner()->SetActive(isNeeded);
        bar->SetValueSilently(Lerp(bar->least, bar->most, value));
    };
    show(horizontalBar.Get(), part.x, longer.x > 0.5f);
    show(verticalBar.Get(), part.y, longer.y > 0.5f);
}

/// Once for each new position.
void ScrollView::Tell() {
    const Vec2 part = Part();
    ShowBars(part);
    const Vec2 now = content->AnchoredPosition();
    if (Distance(now, told) < 0.01f) return;
    told = now;
    moved(part);
}

void ScrollView::FollowBars() {
    SetPart({horizontalBar ? horizontalBar->Part() : Part().x, verticalBar ? verticalBar->Part() : Part().y});
}

void ScrollView::OnEnabled() {
    for (const Ref<Slider>& bar : {horizontalBar, verticalBar})
        if (bar) bar->changed.Add(Bind<&ScrollView::FollowBars>(this));
    if (content) told = content->AnchoredPosition();
}

void ScrollView::OnDisabled() {
    for (const Ref<Slider>& bar : {horizontalBar, verticalBar})
        if (bar) bar->changed.Remove(Bind<&ScrollView::FollowBars>(this));
    dragging = false;
    velocity = {};
}

void ScrollView::OnPress(PointerEvent&) { velocity = {}; }

void ScrollView::OnDragBegin(PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    const bool across = std::abs(way.x) > std::abs(way.y);
    if (across ? !horizontal : !vertical)
        if (SceneObject* above = Pointers::Taker<DragHandler>(Owner()->Parent())) {
            event.dragged = above;
            Pointers::SendTo(above, &DragBeginHandler::OnDragBegin, event);
            return;
        }
    if (!content) return;
    dragging = true;
    velocity = {};
    pressPointer = ScreenToLocal(View(), event.position, event.camera.Get());
    pressContent = lastPosition = content->AnchoredPosition();
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (!dragging || !content) return;
    const Vec2 way = ScreenToLocal(View(), event.position, event.camera.Get()) - pressPointer;
    Vec2 step = pressContent - content->AnchoredPosition() + Vec2(horizontal ? way.x : 0, vertical ? way.y : 0);
    const Vec2 missing = Missing(step);
    if (edge != Edge::Free) step += missing;
    if (edge == Edge::Elastic) {
        const Vec2 view = View().Size();
        step = step - Vec2(Rubber(missing.x, view.x), Rubber(missing.y, view.y));
    }
    MoveBy(step);
    Tell();
}

void ScrollView::OnDragEnd(PointerEvent&) { dragging = false; }

void ScrollView::OnScroll(PointerEvent& event) {
    if (!content) return;
    velocity = {};
    Vec2 step = vertical ? Vec2(0, -event.scroll * wheelStep) : Vec2(event.scroll * wheelStep, 0);
    if (edge != Edge::Free) step += Missing(step);
    MoveBy(step);
    Tell();
}

void ScrollView::OnLateUpdate() {
    const float delta = Clock::I().unscaledDelta;
    if (!content || delta <= 0) return;
    const Vec2 position = content->AnchoredPosition();
    if (dragging) {
        if (inertia) velocity = Lerp(velocity, (position - lastPosition) / delta, std::min(1.f, delta * 10));
        lastPosition = position;
        return;
    }
    const Vec2 missing = edge == Edge::Free ? Vec2() : Missing({});
    Vec2 step;
    for (const auto axis : axes) {
        float& speed = velocity.*axis;
        const float gap = missing.*axis;
        if (edge == Edge::Elastic && std::abs(gap) > 0.01f) {
            // Pulled back like by a damped spring, quick whatever the frame rate.
            const float part = 1 - std::exp(-delta / std::max(elasticity * 0.6f, 0.001f));
            step.*axis = std::abs(gap) < 0.5f ? gap : gap * part + speed * delta * (1 - part);
            speed *= std::exp(-delta / std::max(elasticity, 0.001f));
        } else if (inertia && speed != 0) {
            speed *= std::pow(slowing, delta);
            if (std::abs(speed) < 1) speed = 0;
            step.*axis = speed * delta;
        } else {
            speed = 0;
        }
    }
    if (edge == Edge::Clamped) {
        const Vec2 beyond = Missing(step);
        step += beyond;
        for (const auto axis : axes)
            if (beyond.*axis != 0) velocity.*axis = 0;
    }
    MoveBy(step);
    Tell();
}

}  // namespace engine
