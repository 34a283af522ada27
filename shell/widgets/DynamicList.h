#pragma once
#include "shell/widgets/DynamicRenderItem.h"

/// A list of any length, shown with only as many objects as fit in view. It is the content of a scroll view:
///
///     DynamicListProvider<RankRow> rows;                       // a member of the window
///     list->InitRendererList<RankItem>(rows);                  // once
///     rows.datas = ...; rows.UpdateList();                     // after each change
///
/// with `class RankItem : public UIComponment::DynamicBaseItem`.
class DynamicList : public Component {
public:
    enum class Direction : int { Vertical, Horizontal };
    enum class ColumnAlignment : int { Left, Middle, Right };

    Ref<ScrollView> mScrollRect;  // the nearest one above where it isn't set
    Ref<SceneObject> prefabItem;  // the entries' template; a child of that name is hidden
    bool AutoMask = false;        // measures the view at every update
    bool keepScroll = false;      // scrolls also while everything fits
    bool Recycle = true;          // gives up its objects at the end, to the pool if others can use them
    Direction m_direction = Direction::Vertical;
    ColumnAlignment m_ColumnAlignment = ColumnAlignment::Left;
    bool m_inverse = false;  // a vertical list that grows from the bottom
    Vec2 SpacingSize;
    bool AutoAdapt = true;         // as many entries in a line as fit
    int RowOrColumnCount = 1;      // else so many
    std::vector<float> SpaceList;  // additional gaps: entry n lies before line n, one more behind the last line
    bool IsNormalList = false;     // shows every entry with an object of its own
    FIELDS(mScrollRect, prefabItem, AutoMask, keepScroll, Recycle, m_direction, m_ColumnAlignment, m_inverse,
           SpacingSize, AutoAdapt, RowOrColumnCount, SpaceList, IsNormalList)

    Delegate<> OnNewItemRender;  // after each entry that comes into view

    template <class TItem, class Provider>
    void InitRendererList(Provider& provider) {
        Bind(provider, []() -> UIComponment::DynamicBaseItem* { return New<TItem>(); });
    }
    /// Lays the list out anew. With `keepCells` the entries in view stay as they are.
    void UpdateList(IDynamicListProvider& provider, bool keepCells);
    void UpdateList();
    void ForceRefreshDataProvider();
    /// Fills the entries in view again.
    void RefreshSoft();
    void UpdateItemData(int index);

    /// Null while that entry isn't in view.
    DynamicRenderItem* GetItem(int index) const;
    void GetVisibleItems(std::vector<BaseItem*>& items) const;

    /// Scrolls an entry to the middle; at once without a duration.
    void CenteredWithIndex(int index, float duration = 0);
    void Centered2Top(float duration = 0) { CenteredWithIndex(0, duration); }
    void Centered2Bottom(float duration = 0) { CenteredWithIndex(Count() - 1, duration); }
    void CenteredWithTwoIndex(int first, int second, float duration = 0);
    Vec2 GetCenterPosition(int index);

    void SetSpaceList(std::vector<float> list) { SpaceList = std::move(list); }
    int GetSpaceListLength() const { return static_cast<int>(SpaceList.size()); }
    int ShowMinIdx = -1, ShowMaxIdx = -1;  // the entries in view
    void Dispose();

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override { Dispose(); }

private:
    static constexpr int ExtraLines = 2;
    using MakeItem = UIComponment::DynamicBaseItem* (*)();

    void Bind(IDynamicListProvider& provider, MakeItem make);
    int Count() const;
    bool IsVertical() const { return m_direction == Direction::Vertical; }
    void CalcViewSize();
    void Layout(bool keepCells);
    bool Scrolls() const;
    void ResizeContent(int count);
    float SpaceSum(int line) const;
    float LineStart(int line) const { return Step() * static_cast<float>(line) + SpaceSum(line); }
    float Step() const { return IsVertical() ? m_itemSize.y + SpacingSize.y : m_itemSize.x + SpacingSize.x; }
    float Extent() const { return IsVertical() ? m_viewSize.y : m_viewSize.x; }
    int Lines(int count) const { return (count + m_perLineCount - 1) / m_perLineCount; }
    int LinesInView() const { return static_cast<int>(std::ceil(Extent() / Step())); }
    DynamicCellRect CellAt(int index) const;
    DynamicRenderItem* FreeItem();
    DynamicRenderItem* AddItem();
    void Place(DynamicRenderItem& item);
    void RefreshVisible();
    void MarkCellsInView();
    int FirstLineFrom(float place) const;
    int Checked(int index) const;
    Vec2 Along(float along) const;
    void ScrollTo(Vec2 target, float duration);
    void MarkDirty() { m_dirty = true; }

    Ref<IDynamicListProvider> m_provider;
    MakeItem makeItem = nullptr;
    bool pooled = false;  // its objects come from the pool
    std::vector<std::unique_ptr<DynamicRenderItem>> m_renderItems;
    Vec2 m_itemSize, m_viewSize;
    int columns = 1;         // that fit in a line
    int m_perLineCount = 1;  // the same, but not more than there are entries
    std::vector<float> spaceSums;
    bool m_dirty = false;
    Tween m_scrollRoutine;

    // kept for the next pass, so that scrolling allocates nothing
    enum class Cell : uint8_t { Outside, Wanted, Held };
    std::vector<Cell> nearCells;  // those of the lines in view
    int firstNear = 0;            // the first one's index
    std::vector<DynamicRenderItem*> m_renderList;
};

/// What a list shows.
class IDynamicListProvider : public Object {
public:
    virtual int GetListCount() const = 0;
    virtual std::unique_ptr<DynamicRenderItem> CreateRenderItem() { return std::make_unique<DynamicRenderItem>(); }

    void UpdateList() {
        if (_dynamicList) _dynamicList->UpdateList(*this, false);
    }
    void RefreshSoft() {
        if (_dynamicList) _dynamicList->RefreshSoft();
    }
    void CenteredWithIndex(int index, float duration = 0) {
        if (_dynamicList) _dynamicList->CenteredWithIndex(index, duration);
    }

    Ref<DynamicList> _dynamicList;
};

template <class T>
class DynamicListProvider : public IDynamicListProvider {
public:
    std::vector<T> datas;
    int GetListCount() const override { return static_cast<int>(datas.size()); }
    T& GetData(int index) { return datas.at(static_cast<size_t>(index)); }
};
