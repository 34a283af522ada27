#pragma once
#include "engine/tween/Tween.h"
#include "shell/widgets/DragRouting.h"

/// One of the three places for a page.
class PageShow : public Component {
public:
    int curPageIndex = 0;  // the page it carries, from 1
    int curRealIndex = 0;  // 1 left, 2 in the middle, 3 right
    FIELDS(curPageIndex, curRealIndex)
    void SetActive(bool show);
    void RefreshInfoShow(int page, int real);
};

/// Whole-screen pages side by side, turned by a drag or by `ShowPageTw`.
///
/// It has three places, children of its content. Up to three pages stand in places of their own; more share them: the
/// page that is shown is then always in the middle. `PlacePage` brings what they show.
class NorSliderHorMono : public Component,
                         public PressHandler,
                         public DragBeginHandler,
                         public DragHandler,
                         public DragEndHandler {
public:
    using PageAction = std::function<void(int page)>;

    Ref<SceneObject> contentRect;  // this object where it isn't set
    float pageGapX = 0;
    float sensitivity = 0.1f;  // part of the content's width that a drag must cover to turn the page
    FIELDS(contentRect, pageGapX, sensitivity)

    /// Takes the size of the content from its parent.
    void InitContent();
    /// Pages from `minPageIndex` to `pageCount` can be reached by drags.
    void InitData(int startPage, int minPageIndex, int pageCount, PageAction onPageChanged,
                  std::function<void()> onDragStart = {}, std::function<void()> onPointerDown = {},
                  SceneObject* parentScroll = nullptr);
    /// Numbers outside the pages do nothing. `notify`: `onPageChanged` is told once the page stands.
    void ShowPageTw(int page, bool notify, bool animate);
    void AddAfterInitCallBack(std::function<void()> action) { onAfterInit = std::move(action); }
    int CurPage() const { return pageCount <= Places ? curSlot : middlePageIndex; }
    /// Puts what a page shows below the place that carries its number, or hides it while there is none. For each page,
    /// when one has changed and when a drag starts.
    void PlacePage(int page, SceneObject* view);
    /// From left to right.
    const std::vector<Ref<PageShow>>& PageShows() const { return objPageShows; }
    bool isStartRun = false;  // takes drags

    void OnPress(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

private:
    static constexpr int Places = 3;
    SceneObject& Content() const { return contentRect ? *contentRect : *Owner(); }
    float PlaceWidth() const { return Content().Size().x / Places; }
    void InitPages();
    void ShowAllPlaces();
    void SlideTo(int slot, bool animate);
    void FinishPage();
    void RecentreSlots();

    std::vector<Ref<PageShow>> objPageShows;
    PageAction onPageChanged;
    std::function<void()> onDragStart, onPointerDown, onAfterInit;
    Ref<SceneObject> parentScroll;
    Tween pageTween;
    Vec2 contentStartPos, pointerStart;
    float dragDeltaX = 0;
    int pageCount = 0, minPageIndex = 1, middlePageIndex = 2, curSlot = 2;
    bool isDragging = false, notifyPageChange = false;
};
