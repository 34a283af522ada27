#include "debug/core/MyLayout.h"

namespace CommonGameModule::Debugger {

void FillWidth(GridLayout& grid, int columns, float width) {
    grid.columns = columns;
    grid.cell.x = (width + grid.spacing.x) / static_cast<float>(columns) - grid.spacing.x;
    grid.Refresh();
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
