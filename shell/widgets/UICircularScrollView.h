#pragma once
#include "engine/canvas/Controls.h"

namespace CircularScrollView {

enum class e_Direction : int { Horizontal, Vertical };

struct CellInfo {
    Vec3 pos;              // in the content
    Ref<SceneObject> obj;  // while it is in view
};

/// A grid of any length beside a `ScrollView`, with objects only for the cells in view. The cell's object bears the
/// entry's index as its name; callbacks count from 1. Author the template inactive, as the content's first child.
class UICircularScrollView : public Component {
public:
    using CellCallback = Delegate<SceneObject*, int>;
    using ButtonCallback = Delegate<int, bool, SceneObject*>;

    Ref<SceneObject> m_PointingFirstArrow, m_PointingEndArrow;  // shown while there is more before or behind the view
    e_Direction m_Direction = e_Direction::Horizontal;
    bool m_IsShowArrow = true;  // for derived classes
    int m_Row = 1;              // cells in a line, across the scroll direction
    float m_Spacing = 0;
    Ref<SceneObject> m_CellSceneNode;
    FIELDS(m_PointingFirstArrow, m_PointingEndArrow, m_Direction, m_IsShowArrow, m_Row, m_Spacing, m_CellSceneNode)

    virtual void Init(CellCallback fill) { Init(std::move(fill), {}); }
    virtual void Init(CellCallback fill, CellCallback click);
    virtual void Init(CellCallback fill, CellCallback click, ButtonCallback button);
    virtual void ShowList(int num);
    /// Fills the cells in view again.
    virtual void UpdateList();
    void UpdateCell(int index);
    void UpdateSize();
    void DisposeAll();
    void OnDestroyed() override { DisposeAll(); }

protected:
    virtual SceneObject* TakeCell();
    virtual void ReturnCell(SceneObject* cell);
    virtual void OnScrollMoved(Vec2 position);
    bool IsOutOfView(float place) const;
    bool IsOutOfView(const CellInfo& cell) const { return IsOutOfView(IsVertical() ? cell.pos.y : cell.pos.x); }
    void NotifyCell(const CellCallback& callback, SceneObject* cell);
    void RefreshArrows();
    /// Gives the cell an object, where it has none, and fills it.
    void ShowCell(int index);
    void HideCell(CellInfo& cell);
    bool IsVertical() const { return m_Direction == e_Direction::Vertical; }

    CellCallback m_FuncCallBackFunc, m_FuncOnClickCallBack;
    ButtonCallback m_FuncOnButtonClickCallBack;
    float m_PlaneWidth = 0, m_PlaneHeight = 0;  // the view
    float m_ContentWidth = 0, m_ContentHeight = 0;
    float m_CellObjectWidth = 0, m_CellObjectHeight = 0;
    Ref<SceneObject> m_Content;
    Ref<ScrollView> m_ScrollRect;
    bool m_HasInit = false, m_IsInited = false;
    std::vector<CellInfo> m_CellInfos;
    int m_MaxCount = -1;
    int m_MinIndex = -1, m_MaxIndex = -1;  // what the last `ShowList` showed
    bool m_IsClearList = false;            // the next `ShowList` begins with no cell
    std::vector<Ref<SceneObject>> poolsObj;

private:
    void FixAnchors(SceneObject& object) const;
};

}  // namespace CircularScrollView
