#include "shell/widgets/AutoLayout_M.h"

#include "framework/tools/CLog.h"

bool AutoLayout_M::IsLayoutChild(const SceneObject* child) const {
    return std::none_of(noLayoutChilds.begin(), noLayoutChilds.end(),
                        [child](const Ref<SceneObject>& other) { return other.Get() == child; });
}

AutoLayout_M::Children AutoLayout_M::LayoutChildren() const {
    Children all;
    for (SceneObject* child : Owner()->Children())
        if (child->ActiveSelf() && IsLayoutChild(child)) all.push_back(child);
    return all;
}

void AutoLayout_M::RefreshChildsLayout() {
    const Children all = LayoutChildren();
    for (size_t i = 0; i < all.size(); ++i) Place(all, i);
}

void AutoLayout_M::RefreshOneChildLayout(SceneObject* child) {
    if (!IsLayoutChild(child))
        return CLog::Error("Error[" + ShortClassNameOf(*this) + "]:" + Owner()->Name() +
                           "不能够刷新不受布局控制的节点");
    const Children all = LayoutChildren();
    const auto place = std::find(all.begin(), all.end(), child);
    if (place != all.end()) Place(all, static_cast<size_t>(place - all.begin()));
}

void GridLayout_M::Place(const Children& all, size_t index) {
    const int columns = std::max(1, itemRowNum), place = static_cast<int>(index);
    const int withHidden =
        static_cast<int>(std::count_if(Owner()->Children().begin(), Owner()->Children().end(),
                                       [this](const SceneObject* child) { return IsLayoutChild(child); }));
    const int rows = (withHidden + columns - 1) / columns;
    const float stepX = perItemW + itemGapW, stepY = perItemH + itemGapH;
    Owner()->SetSize({stepX * static_cast<float>(columns) - itemGapW,
                      Top() + stepY * static_cast<float>(rows) - itemGapH + Bottom()});
    SceneObject& child = *all[index];
    child.SetAnchors({0, 1});
    child.SetPivot({0.5f, 1});
    child.SetAnchoredPosition({perItemW / 2 + stepX * static_cast<float>(place % columns),
                               -Top() - stepY * static_cast<float>(place / columns)});
}

void VerticalLayout_M::Place(const Children& all, size_t index) {
    float y = -Top();
    if (index > 0) y = all[index - 1]->AnchoredPosition().y - all[index - 1]->Size().y - itemGapH;
    SceneObject& child = *all[index];
    child.SetAnchors({0.5f, 1});
    child.SetPivot({0.5f, 1});
    child.SetAnchoredPosition({0, y});
    Owner()->SetHeight(std::abs(y) + child.Size().y);
}
