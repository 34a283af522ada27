#include "shell/widgets/MidLayoutMono.h"

#include "engine/scene/SceneObject.h"

void MidLayoutMono::ResetLayOut() {
    std::vector<SceneObject*> shown;
    for (SceneObject* child : Owner()->Children())
        if (child->ActiveSelf()) shown.push_back(child);
    if (shown.empty()) return;

    const bool row = layDir == Direction::Row;
    const float count = static_cast<float>(shown.size()), gaps = count - 1;
    const float before = row ? leftGap : topGap, after = row ? rightGap : downGap;
    float &item = row ? perItemW : perItemH, &gap = row ? horGap : verGap;
    const Vec2 size = Owner()->Size();
    const float room = (row ? size.x : size.y) - before - after;
    if (!IsContentFix) {
        const float needed = item * count + gap * gaps + before + after;
        row ? Owner()->SetWidth(needed) : Owner()->SetHeight(needed);
    } else if (row ? isFitItemW : isFitItemH) {
        item = (room - gap * gaps) / count;
    } else {
        gap = gaps > 0 ? (room - item * count) / gaps : 0;
    }

    const Vec2 edge = row ? Vec2(0, 0.5f) : Vec2(0.5f, 1);
    float place = before;
    for (SceneObject* child : shown) {
        child->SetAnchors(edge);
        child->SetPivot(edge);
        row ? child->SetWidth(item) : child->SetHeight(item);
        child->SetAnchoredPosition(row ? Vec2(place, 0) : Vec2(0, -place));
        place += item + gap;
    }
}
