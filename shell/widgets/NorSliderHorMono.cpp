#include "shell/widgets/NorSliderHorMono.h"

void PageShow::SetActive(bool show) { Owner()->SetActive(show); }

void PageShow::RefreshInfoShow(int page, int real) {
    curPageIndex = page;
    curRealIndex = real;
}

void NorSliderHorMono::InitContent() {
    SceneObject& content = Content();
    content.SetPivot({0.5f, 0.5f});
    content.SetAnchors({0.5f, 0}, {0.5f, 1});  // a window that grows taller takes its pages with it
    content.SetAnchoredPosition({});
    const Vec2 screen = content.Parent() ? content.Parent()->Size() : content.Size();
    content.SetSize({Places * screen.x + (Places - 1) * pageGapX, screen.y});
}

void NorSliderHorMono::InitPages() {
    if (objPageShows.size() != Places) {
        objPageShows.clear();
        for (SceneObject* child : Content().Children())
            if (auto* place = child->Get<PageShow>()) objPageShows.push_back(place);
    }
    if (objPageShows.size() != Places) objPageShows.clear();
    for (int i = 0; i < static_cast<int>(objPageShows.size()); ++i) {
        PageShow& place = *objPageShows[static_cast<size_t>(i)];
        place.RefreshInfoShow(i + 1, i + 1);
        place.Owner()->SetWidth(PlaceWidth());
        place.Owner()->SetAnchoredPosition({static_cast<float>(i - 1) * PlaceWidth(), 0});
    }
    middlePageIndex = 2;
}

void NorSliderHorMono::InitData(int startPage, int firstPage, int pages, PageAction pageChanged,
                                std::function<void()> dragStart, std::function<void()> pointerDown,
                                SceneObject* parent) {
    isDragging = false;
    pageCount = pages;
    minPageIndex = firstPage;
    parentScroll = parent;
    curSlot = 2;
    InitPages();
    onPageChanged = std::move(pageChanged);
    onDragStart = std::move(dragStart);
    onPointerDown = std::move(pointerDown);
    ShowPageTw(startPage, true, false);
    isStartRun = pageCount > minPageIndex;
    if (const auto done = std::exchange(onAfterInit, nullptr)) done();
}

void NorSliderHorMono::ShowPageTw(int page, bool notify, bool animate) {
    if (page < 1 || page > pageCount || objPageShows.empty()) return;
    notifyPageChange = notify;
    if (pageCount <= Places) return SlideTo(page, animate);
    if (page == middlePageIndex) return SlideTo(2, animate);
    const int slot = page < middlePageIndex ? 1 : 3;
    objPageShows[static_cast<size_t>(slot - 1)]->curPageIndex = page;
    SlideTo(slot, animate);
}

void NorSliderHorMono::PlacePage(int page, SceneObject* view) {
    for (const Ref<PageShow>& place : objPageShows) {
        SceneObject* slot = place->Owner();
        const bool belongs = page > 0 && page == place->curPageIndex;
        if (belongs && slot->ActiveSelf()) {
            view->SetParent(slot, Keep::Local);
            view->Stretch();
            view->SetActive(true);
        } else if (!belongs && view->Parent() == slot) {
            view->SetParent(slot->Parent(), Keep::Local);
            view->SetActive(false);
        }
    }
}

void NorSliderHorMono::ShowAllPlaces() {
    for (const Ref<PageShow>& place : objPageShows) place->SetActive(true);
}

void NorSliderHorMono::SlideTo(int slot, bool animate) {
    constexpr float Seconds = 0.2f;
    pageTween.Stop();
    curSlot = slot;
    SceneObject& content = Content();
    const Vec2 target(PlaceWidth() * static_cast<float>(2 - slot), content.AnchoredPosition().y);
    if (!animate) {
        content.SetAnchoredPosition(target);
        return FinishPage();
    }
    if (!isDragging) {  // the page that comes in is to be seen on its way
        ShowAllPlaces();
        if (onDragStart) onDragStart();
    }
    pageTween =
        MoveAnchoredTo(&content, target, Seconds).SetUnscaled().Under(this).OnComplete([this] { FinishPage(); });
}

void NorSliderHorMono::FinishPage() {
    if (pageCount > Places) RecentreSlots();
    if (objPageShows.size() == Places) middlePageIndex = objPageShows[1]->curPageIndex;
    for (const Ref<PageShow>& place : objPageShows) place->SetActive(place->curRealIndex == curSlot);
    if (notifyPageChange && onPageChanged) onPageChanged(CurPage());
}

/// The page that is shown gets the middle place, and its neighbours their numbers: a jump that was cut short has left
/// another one there.
void NorSliderHorMono::RecentreSlots() {
    if (curSlot != 2) {
        Ref<PageShow>&shown = objPageShows[static_cast<size_t>(curSlot - 1)], &middle = objPageShows[1];
        SceneObject &in = *shown->Owner(), &out = *middle->Owner();
        const Vec2 place = in.AnchoredPosition();
        in.SetAnchoredPosition(out.AnchoredPosition());
        out.SetAnchoredPosition(place);
        if (curSlot == 1)
            out.SetFirst();
        else
            out.SetLast();
        std::swap(shown, middle);
    }
    const int page = objPageShows[1]->curPageIndex;
    for (int i = 0; i < Places; ++i) objPageShows[static_cast<size_t>(i)]->RefreshInfoShow(page + i - 1, i + 1);
    curSlot = 2;
    Content().SetAnchoredPosition({});
}

// --- drags ---

void NorSliderHorMono::OnPress(PointerEvent&) {
    if (onPointerDown) onPointerDown();
}

void NorSliderHorMono::OnDragBegin(PointerEvent& event) {
    PassToParent(parentScroll, &DragBeginHandler::OnDragBegin, event);
    isDragging = false;
    dragDeltaX = 0;
    pointerStart = event.position;
    contentStartPos = Content().AnchoredPosition();
}

void NorSliderHorMono::OnDrag(PointerEvent& event) {
    if (!isStartRun) return PassToParent(parentScroll, &DragHandler::OnDrag, event);  // a single page stays
    const Vec2 way = event.position - pointerStart;
    if (std::abs(way.y) > std::abs(way.x)) return;
    dragDeltaX = CanvasUnits(Owner(), way.x);
    if ((dragDeltaX < 0 && CurPage() == pageCount) || (dragDeltaX > 0 && CurPage() == minPageIndex)) {
        dragDeltaX = 0;
        PassToParent(parentScroll, &DragHandler::OnDrag, event);
        return;
    }
    if (dragDeltaX == 0) return;
    if (!isDragging) {
        isDragging = true;
        pageTween.Stop();
        ShowAllPlaces();
        if (onDragStart) onDragStart();
    }
    const float most = PlaceWidth() + pageGapX;
    Content().SetAnchoredPosition({std::clamp(contentStartPos.x + dragDeltaX, -most, most), 0});
}

void NorSliderHorMono::OnDragEnd(PointerEvent& event) {
    PassToParent(parentScroll, &DragEndHandler::OnDragEnd, event);
    if (!isStartRun || !isDragging) return;
    const float moved = Content().AnchoredPosition().x - contentStartPos.x;
    const bool turns = std::abs(moved) / Content().Size().x > sensitivity;
    notifyPageChange = true;
    SlideTo(std::clamp(curSlot + (!turns ? 0 : moved > 0 ? -1 : 1), 1, Places), true);
    isDragging = false;
}
