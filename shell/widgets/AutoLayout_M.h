#pragma once
#include "engine/scene/SceneObject.h"

/// Places the active children when asked to, and sizes its own rectangle to them.
class AutoLayout_M : public Component {
public:
    bool topHaveGap = false, downHaveGap = false;
    float topGap = 0, downGap = 0;
    std::vector<Ref<SceneObject>> noLayoutChilds;  // left alone
    FIELDS(topHaveGap, downHaveGap, topGap, downGap, noLayoutChilds)

    void RefreshChildsLayout();
    void RefreshOneChildLayout(SceneObject* child);

protected:
    using Children = std::vector<SceneObject*>;
    /// Places one of `all`, the active children that are laid out.
    virtual void Place(const Children& all, size_t index) = 0;
    bool IsLayoutChild(const SceneObject* child) const;
    Children LayoutChildren() const;
    float Top() const { return topHaveGap ? topGap : 0; }
    float Bottom() const { return downHaveGap ? downGap : 0; }
};

/// Rows of a fixed number of columns. Hidden children take no place, but their rows count in the height.
class GridLayout_M : public AutoLayout_M {
public:
    int itemRowNum = 1;
    float perItemH = 0, perItemW = 0, itemGapH = 0, itemGapW = 0;
    FIELDS_OF(AutoLayout_M, itemRowNum, perItemH, perItemW, itemGapH, itemGapW)

protected:
    void Place(const Children& all, size_t index) override;
};

/// Each child below the one before it, by its own height.
class VerticalLayout_M : public AutoLayout_M {
public:
    float itemGapH = 0;
    FIELDS_OF(AutoLayout_M, itemGapH)

protected:
    void Place(const Children& all, size_t index) override;
};
