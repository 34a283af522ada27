#pragma once
#include "engine/canvas/Controls.h"

/// Pages in a row, the children of its content. A drag that is long enough turns the page; at the ends it goes to the
/// next scroller.
class NorSliderScrollRect : public ScrollView {
public:
    float perPageW = 0, pageGapW = 0;
    float autoGotoSpParam = 0;           // how fast a page glides in, per second; 0 is at once
    float autoGotoSensivity = 0.1f;      // part of the whole way that a drag needs to turn the page
    Ref<SceneObject> nextEventReceiver;  // hears of all drags
    FIELDS_OF(ScrollView, perPageW, pageGapW, autoGotoSpParam, autoGotoSensivity, nextEventReceiver)

    /// A count of -1 takes all pages.
    void InitData(int startPage, int count);
    /// Pages count from 1; others do nothing.
    void ShowPage(int page, bool animate);
    void RefreshGetChildPages();
    void SetNextEventReceiver(SceneObject* receiver) { nextEventReceiver = receiver; }
    void AddAfterSlideComCallBack(std::function<void(int)> action) { onAfterSlideCom = std::move(action); }
    void AddStartSlideCallBack(std::function<void()> action) { onStartSlide = std::move(action); }
    int CurPage() const { return curPage; }

    void OnPress(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnUpdate() override;

private:
    void ShowOnly(int first, int last);
    void FinishGlide();

    std::vector<Ref<SceneObject>> pages;
    std::function<void(int)> onAfterSlideCom;
    std::function<void()> onStartSlide;
    Vec2 targetPos;
    float dragStartNormPos = 0, pointerStartX = 0;
    int pageCount = 0, curPage = 1;
    bool isInited = false, isAutoGoing = false;
};
