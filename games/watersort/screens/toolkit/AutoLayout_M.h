#pragma once
#include "engine/scene/SceneObject.h"

namespace DrombPuzzle {

/// Places the active children when asked to, and sizes its own rectangle to them.
class AutoLayout_M : public Component {
public:
    bool topHaveGap = false, downHaveGap = false;
    float topGap = 0, downGap = 0;
    std::vector<Ref<SceneObject>> noLayoutChilds;  // left alone
    FIELDS(topHaveGap, downHaveGap, topGap, downGap)

    void RefreshChildsLayout();
    void RefreshOneChildLayout(SceneObject* child);

protected:
    /// `index`: its place among the children that are laid out, from 0.
    virtual void Place(SceneObject& child, int index) = 0;
    bool IsLayoutChild(const SceneObject* child) const;
    /// The active ones, in order.
    std::vector<SceneObject*> LayoutChildren() const;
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
    void Place(SceneObject& child, int index) override;
};

/// Each child below the one before it, by its own height.
class VerticalLayout_M : public AutoLayout_M {
public:
    float itemGapH = 0;
    FIELDS_OF(AutoLayout_M, itemGapH)

protected:
    void Place(SceneObject& child, int index) override;
};

}  // namespace DrombPuzzle
