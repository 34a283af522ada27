#include "games/watersort/screens/toolkit/AutoLayout_M.h"

#include "framework/tools/CLog.h"

namespace DrombPuzzle {

bool AutoLayout_M::IsLayoutChild(const SceneObject* child) const {
    return std::none_of(noLayoutChilds.begin(), noLayoutChilds.end(),
                        [child](const Ref<SceneObject>& other) { return other.Get() == child; });
}

std::vector<SceneObject*> AutoLayout_M::LayoutChildren() const {
    std::vector<SceneObject*> placed;
    for (SceneObject* child : Owner()->Children())
        if (child->ActiveSelf() && IsLayoutChild(child)) placed.push_back(child);
    return placed;
}

void AutoLayout_M::RefreshChildsLayout() {
    const std::vector<SceneObject*> placed = LayoutChildren();
    for (size_t i = 0; i < placed.size(); ++i) Place(*placed[i], static_cast<int>(i));
}

void AutoLayout_M::RefreshOneChildLayout(SceneObject* child) {
    if (!IsLayoutChild(child)) {
        const char* kind = dynamic_cast<const GridLayout_M*>(this) ? "GridLayout_M" : "VerticalLayout_M";
        return CLog::Error(std::string("Error[") + kind + "]:" + Owner()->Name() + "不能够刷新不受布局控制的节点");
    }
    const std::vector<SceneObject*> placed = LayoutChildren();
    const auto place = std::find(placed.begin(), placed.end(), child);
    if (place != placed.end()) Place(*child, static_cast<int>(place - placed.begin()));
}

void GridLayout_M::Place(SceneObject& child, int index) {
    const int columns = std::max(1, itemRowNum);
    const int all = static_cast<int>(std::count_if(Owner()->Children().begin(), Owner()->Children().end(),
                                                   [this](const SceneObject* other) { return IsLayoutChild(other); }));
    const int rows = (all + columns - 1) / columns;
    const float stepX = perItemW + itemGapW, stepY = perItemH + itemGapH;
    Owner()->SetSize({stepX * static_cast<float>(columns) - itemGapW,
                      Top() + stepY * static_cast<float>(rows) - itemGapH + Bottom()});
    child.SetAnchors({0, 1});
    child.SetPivot({0.5f, 1});
    child.SetAnchoredPosition({perItemW / 2 + stepX * static_cast<float>(index % columns),
                               -Top() - stepY * static_cast<float>(index / columns)});
}

void VerticalLayout_M::Place(SceneObject& child, int index) {
    float y = -Top();
    if (index > 0) {
        const SceneObject* before = LayoutChildren()[static_cast<size_t>(index - 1)];
        y = before->AnchoredPosition().y - before->Size().y - itemGapH;
    }
    child.SetAnchors({0.5f, 1});
    child.SetPivot({0.5f, 1});
    child.SetAnchoredPosition({0, y});
    Owner()->SetHeight(std::abs(y) + child.Size().y);
}

}  // namespace DrombPuzzle
