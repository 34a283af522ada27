#pragma once
#include "debug/core/MyLayout.h"
#include "engine/canvas/Controls.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule::Debugger {

/// A row of a `DynamicScrollView`: a component of its template.
template <class TData, class TView>
class DynamicScrollItemBase {
public:
    virtual ~DynamicScrollItemBase() = default;
    virtual int Index() const = 0;
    virtual void Init(SceneObject* parent) = 0;
    virtual void Refresh(const TData& data, int index, TView& view) = 0;
    virtual void SetActive(bool on) = 0;
};

/// A list of any length with no more rows than fit in view. While the user stays at its end, it follows what comes.
template <class TItem, class TData, class TView>
class DynamicScrollView {
public:
    DynamicScrollView(ScrollView& scroll, SceneObject& prefab, TView& view)
        : m_ScrollRect(&scroll),
          content(scroll.content),
          viewport(scroll.viewport),
          m_Prefab(&prefab),
          m_ViewSetting(&view),
          isVertical(scroll.vertical) {
        if (scroll.horizontal && scroll.vertical) throw std::invalid_argument("目前不支持同时垂直跟水平滚动");
        scroll.edge = ScrollView::Edge::Clamped;
        scroll.moved.Add([this] { SetDirty(false); });
        layout = {.isVertical = isVertical,
                  .padding = {},
                  .spacing = 0,
                  .prefabSize = prefab.Size(),
                  .setRootSize = false,
                  .root = content};
    }
    DynamicScrollView(const DynamicScrollView&) = delete;
    ~DynamicScrollView() {
        if (m_ScrollRect) m_ScrollRect->moved.Clear();
    }

    Vec2 PrefabSize() const { return layout.prefabSize; }
    void SetPrefabSize(Vec2 size) {
        layout.prefabSize = size;
        SetDirty(true);
    }
    int Count() const { return static_cast<int>(dataList.size()); }
    void AddData(TData item) {
        dataList.push_back(std::move(item));
        SetDirty(false);
    }
    void SetDatas(std::deque<TData> datas) {
        dataList = std::move(datas);
        SetDirty(true);
    }
    void ChangeData(size_t index, TData item) {
        if (index >= dataList.size()) {
            CLog::Error(Format("索引异常,index={0}", index));
            return;
        }
        dataList[index] = std::move(item);
        SetDirty(static_cast<int>(index) >= visibleRange.first && static_cast<int>(index) <= visibleRange.last);
    }
    void ClearData() {
        dataList.clear();
        SetDirty(true);
    }
    void SetDirty(bool force) {
        isDirty = true;
        forceRebuild |= force;
    }

    /// Scrolls as far as needed for the item to stand in view, with a little around it.
    void MoveToIndex(int index) {
        UpdateContentSize();
        const float step = Step(), least = static_cast<float>(index) * step - 2 * Extent(PrefabSize());
        const float most = least - Extent(viewport->Size()) + 5 * Extent(PrefabSize());
        const float now = Scrolled();
        if (now > least || now < most) Scroll(std::abs(now - least) < std::abs(now - most) ? least : most);
        followEnd = followEnd && index == Count() - 1;
        if (followEnd) Scroll(End());
        m_ScrollRect->StopMovement();
        lastScrolled = Scrolled();
        SetDirty(true);
    }

    void OnUpdate() {
        const float now = Scrolled();
        if (followEnd && now < lastScrolled - 0.01f)
            followEnd = false;
        else if (!followEnd && now > lastScrolled && now >= End() - std::min(0.005f * End(), Step()))
            followEnd = true;
        if (isDirty) Refresh();
        lastScrolled = Scrolled();
    }

    /// How often a row was given something to show.
    int64_t Binds() const { return binds; }

private:
    struct Range {
        int first = 0, last = 0;
        friend bool operator==(const Range&, const Range&) = default;
    };
    float Extent(Vec2 size) const { return isVertical ? size.y : size.x; }
    float Step() const { return Extent(PrefabSize()) + layout.spacing; }
    /// From the beginning; the content moves up, or to the left.
    float Scrolled() const { return isVertical ? content->AnchoredPosition().y : -content->AnchoredPosition().x; }
    float End() const { return std::max(0.f, Extent(content->Size()) - Extent(viewport->Size())); }
    void Scroll(float to) {
        to = std::clamp(to, 0.f, End());
        if (to != Scrolled())
            content->SetAnchoredPosition(isVertical ? Vec2(content->AnchoredPosition().x, to)
                                                    : Vec2(-to, content->AnchoredPosition().y));
    }

    void UpdateContentSize() {
        const float length = std::max(0.f, Step() * static_cast<float>(Count()) - layout.spacing);
        if (Extent(content->Size()) != length) isVertical ? content->SetHeight(length) : content->SetWidth(length);
        if (followEnd) Scroll(End());
    }

    void Refresh() {
        if (dataList.empty()) {
            RecycleAll();
            UpdateContentSize();
            Scroll(0);
            visibleRange = {};
            isDirty = false;
            return;
        }
        UpdateContentSize();
        const float room = Extent(viewport->Size());
        if (room < 1e-5f) return;  // stays dirty until there is something to see it in
        Scroll(Scrolled());
        const int first = std::clamp(static_cast<int>(Scrolled() / Step()), 0, Count() - 1);
        const int begin = RoundToEven(static_cast<double>(Step()) * first);
        (isVertical ? layout.padding.top : layout.padding.left) = begin;
        const int count =
            static_cast<int>(std::ceil((room + Scrolled() - static_cast<float>(begin)) / Extent(PrefabSize())));
        const Range range{first, std::min(first + count, Count())};
        if (forceRebuild || !(range == visibleRange)) Bind(range, std::exchange(forceRebuild, false));
        layout.Refresh();
        isDirty = false;
    }

    /// Rows that stay in view keep their objects; those that left it serve the new ones.
    void Bind(Range range, bool all) {
        visibleRange = range;
        std::vector<Ref<TItem>> spare, kept(static_cast<size_t>(range.last - range.first));
        for (const Ref<TItem>& item : std::exchange(activeItems, {})) {
            const int place = item->Index() - range.first;
            if (place >= 0 && place < static_cast<int>(kept.size()) && !kept[static_cast<size_t>(place)])
                kept[static_cast<size_t>(place)] = item;
            else
                spare.push_back(item);
        }
        for (int i = 0; i < static_cast<int>(kept.size()); ++i) {
            Ref<TItem>& item = kept[static_cast<size_t>(i)];
            const bool isNew = !item;
            if (isNew) item = TakeItem(spare);
            const size_t index = static_cast<size_t>(range.first + i);
            if (isNew || all) item->Refresh(dataList[index], static_cast<int>(index), *m_ViewSetting), ++binds;
        }
        for (const Ref<TItem>& item : spare) RecycleItem(item);
        activeItems = std::move(kept);
        // In order from the first on; a row that stands right isn't moved.
        for (size_t i = 0; i < activeItems.size(); ++i)
            if (content->Child(static_cast<int>(i)) != activeItems[i]->Owner())
                activeItems[i]->Owner()->SetPlace(static_cast<int>(i));
    }

    Ref<TItem> TakeItem(std::vector<Ref<TItem>>& spare) {
        auto& from = spare.empty() ? freeItems : spare;
        if (!from.empty()) {
            const Ref<TItem> item = from.back();
            from.pop_back();
            item->SetActive(true);
            return item;
        }
        Ref<TItem> item = m_Prefab->Copy(content.Get())->template Get<TItem>();
        item->SetActive(true);
        item->Init(content.Get());
        return item;
    }
    void RecycleItem(const Ref<TItem>& item) {
        item->SetActive(false);
        freeItems.push_back(item);
    }
    void RecycleAll() {
        for (const Ref<TItem>& item : std::exchange(activeItems, {})) RecycleItem(item);
    }

    Ref<ScrollView> m_ScrollRect;
    Ref<SceneObject> content, viewport, m_Prefab;
    TView* m_ViewSetting;
    bool isVertical;
    MyLayout layout;
    std::deque<TData> dataList;
    std::vector<Ref<TItem>> activeItems, freeItems;
    Range visibleRange;
    float lastScrolled = 0;
    bool followEnd = true, isDirty = true, forceRebuild = false;
    int64_t binds = 0;
};

}  // namespace CommonGameModule::Debugger
