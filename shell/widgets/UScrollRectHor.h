#pragma once
#include "engine/canvas/Controls.h"
#include "engine/tween/Tween.h"

/// A row of items of one width; after a drag it comes to rest on one of them and tells which.
class UScrollRectHor : public ScrollView {
public:
    FIELDS_OF(ScrollView)

    /// `parentScroll` gets the drags while the view isn't horizontal.
    void SetData(std::function<void(int)> onShowIndex, SceneObject* parentScroll, float itemW = 826, float gap = 20);
    /// Jumps to an item, from 0, without telling.
    void ShowIndex(int index);

    void OnDragBegin(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnDisabled() override;

private:
    std::function<void(int)> onShowIndex;
    Ref<SceneObject> parentScroll;
    Tween snapTween;
    float itemW = 826, gap = 20, dragStartX = 0;
};
