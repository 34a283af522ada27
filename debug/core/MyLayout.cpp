#include "debug/core/MyLayout.h"

namespace CommonGameModule::Debugger {

float PlaceInLines(std::span<const InLine> objects, float room, float top, float height, float gap) {
    while (!objects.empty()) {
        size_t count = 0;
        float used = -gap;
        while (count < objects.size() && (count == 0 || used + gap + objects[count].width <= room))
            used += gap + objects[count++].width;
        const float more = (room - used) / static_cast<float>(count);
        float left = 0;
        for (const InLine& each : objects.first(count)) {
            each.object->SetPivot({0, 1});
            each.object->SetAnchors({0, 1});
            each.object->SetSize({each.width + more, height});
            each.object->SetAnchoredPosition({left, -top});
            left += each.width + more + gap;
        }
        top += height + gap;
        objects = objects.subspan(count);
    }
    return top;
}

float HeightLeft(const RowLayout& column, float height, std::initializer_list<const SceneObject*> fillers) {
    for (const SceneObject* child : column.Owner()->Children())
        if (child->ActiveSelf() && std::find(fillers.begin(), fillers.end(), child) == fillers.end())
            height -= child->Size().y + column.spacing;
    return std::max(0.f, height);
}

void MyLayout::Refresh() const {
    const Vec2 corner(0, 1);
    if (!(root->Pivot() == corner)) root->SetPivot(corner, true);
    float x = static_cast<float>(padding.left), y = -static_cast<float>(padding.top);
    for (SceneObject* child : root->Children()) {
        if (!child->Active()) continue;
        if (!(child->Pivot() == corner)) child->SetPivot(corner);
        if (!(child->AnchorMin() == corner) || !(child->AnchorMax() == corner)) child->SetAnchors(corner);
        const Vec2 size = child->Size(), room = root->Size();
        const Vec2 fitted = isVertical ? Vec2(room.x, size.y) : Vec2(size.x, room.y);
        if (!(size == fitted)) child->SetSize(fitted);
        if (!(child->AnchoredPosition() == Vec2(x, y))) child->SetAnchoredPosition({x, y});
        (isVertical ? y : x) += (isVertical ? -prefabSize.y : prefabSize.x) + (isVertical ? -spacing : spacing);
    }
    if (!setRootSize) return;
    if (isVertical)
        root->SetHeight(static_cast<float>(padding.bottom) - y - (root->ChildCount() > 0 ? spacing : 0));
    else
        root->SetWidth(x + static_cast<float>(padding.right));
}

}  // namespace CommonGameModule::Debugger
