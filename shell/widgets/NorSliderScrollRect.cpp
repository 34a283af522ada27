#include "shell/widgets/NorSliderScrollRect.h"

namespace {

/// The receiver itself gets it, once it or something above it takes this kind of event.
template <class H>
void PassToNext(const Ref<SceneObject>& receiver, void (H::*handler)(PointerEvent&), PointerEvent& event) {
    if (receiver && Pointers::Taker<H>(receiver.Get())) Pointers::SendTo(receiver.Get(), handler, event);
}

}  // namespace

void NorSliderScrollRect::InitData(int startPage, int count) {
    if (!content) return;
    horizontal = true;
    vertical = inertia = false;
    edge = Edge::Clamped;
    RefreshGetChildPages();
    content->SetPivot({0, 0.5f});
    content->SetAnchors({0, 0.5f});
    pageCount = count == -1 ? static_cast<int>(pages.size()) : count;
    ShowPage(startPage, false);
    isInited = true;
}

void NorSliderScrollRect::RefreshGetChildPages() {
    pages.clear();
    for (SceneObject* page : content->Children()) pages.push_back(page);
}

void NorSliderScrollRect::ShowOnly(int first, int last) {
    for (size_t i = 0; i < pages.size(); ++i) {
        const int page = static_cast<int>(i) + 1;
        if (pages[i]) pages[i]->SetActive(page >= first && page <= last);
    }
}

void NorSliderScrollRect::ShowPage(int page, bool animate) {
    if (page < 1 || page > pageCount || !content) return;
    ShowOnly(std::min(curPage, page), std::max(curPage, page));
    curPage = page;
    targetPos = {(perPageW + pageGapW) * static_cast<float>(1 - page), content->AnchoredPosition().y};
    isAutoGoing = animate;
    if (!animate) FinishGlide();
    if (onAfterSlideCom) onAfterSlideCom(page);
}

void NorSliderScrollRect::FinishGlide() {
    isAutoGoing = false;
    ShowOnly(curPage, curPage);
    content->SetAnchoredPosition(targetPos);
}

void NorSliderScrollRect::OnUpdate() {
    if (!isInited || !isAutoGoing) return;
    const float part = autoGotoSpParam > 0 ? std::min(1.f, Clock::I().delta * autoGotoSpParam) : 1;
    const Vec2 now = content->AnchoredPosition(), next = now + (targetPos - now) * part;
    content->SetAnchoredPosition(next);
    if (std::abs(next.x - targetPos.x) <= 1) FinishGlide();
}

void NorSliderScrollRect::OnPress(PointerEvent& event) {
    PassToNext(nextEventReceiver, &PressHandler::OnPress, event);
    if (isAutoGoing) FinishGlide();
}

void NorSliderScrollRect::OnDragBegin(PointerEvent& event) {
    PassToNext(nextEventReceiver, &DragBeginHandler::OnDragBegin, event);
    if (!isInited) return;
    pointerStartX = event.position.x;
    if (isAutoGoing) return;
    ScrollView::OnDragBegin(event);
    if (!Dragging()) return;
    ShowOnly(curPage - 1, curPage + 1);
    dragStartNormPos = Part().x;
}

void NorSliderScrollRect::OnDrag(PointerEvent& event) {
    const float way = pointerStartX - event.position.x, part = Part().x;
    if (!isInited || isAutoGoing || (part <= 0 && way < 0) || (part >= 1 && way > 0))
        return PassToNext(nextEventReceiver, &DragHandler::OnDrag, event);
    if (onStartSlide) onStartSlide();
    ScrollView::OnDrag(event);
}

void NorSliderScrollRect::OnDragEnd(PointerEvent& event) {
    PassToNext(nextEventReceiver, &DragEndHandler::OnDragEnd, event);
    if (!isInited || isAutoGoing || !Dragging()) return;
    ScrollView::OnDragEnd(event);
    const float way = Part().x - dragStartNormPos;
    const int turn = std::abs(way) <= autoGotoSensivity ? 0 : way > 0 ? 1 : -1;
    ShowPage(std::max(1, std::min(curPage + turn, pageCount)), true);
}
