#include "shell/widgets/DynamicList.h"

#include "framework/tools/CLog.h"
#include "shell/widgets/DynamicItemPool.h"

// --- start and end ---

void DynamicList::OnCreated() {
    if (!mScrollRect) mScrollRect = Owner()->GetAbove<ScrollView>(true);
    if (mScrollRect) mScrollRect->moved.Add(engine::Bind<&DynamicList::MarkDirty>(this));
    if (!prefabItem) {
        CLog::Error("DynamicList组件prefabItem为空");
        return;
    }
    for (SceneObject* child : Owner()->Children())
        if (child->Name() == prefabItem->Name()) child->SetActive(false);
}

void DynamicList::Bind(IDynamicListProvider& provider, MakeItem make) {
    m_provider = &provider;
    provider._dynamicList = this;
    if (makeItem) return;
    makeItem = make;
    Owner()->SetPivot({0, IsVertical() && m_inverse ? 0.f : 1.f});
    m_itemSize = prefabItem->Size();
    CalcViewSize();
    // A template that stands in the list goes with it: its copies would be of no use to others.
    pooled = !prefabItem->IsUnder(Owner());
    if (pooled) DynamicItemPool::I().CreatePool(prefabItem.Get(), 0);
    ResizeContent(0);
    MarkDirty();
}

void DynamicList::Dispose() {
    for (const auto& item : m_renderItems) {
        if (item->cellRect) item->OnHidden();
        if (item->baseItem()) item->baseItem()->Dispose();
    }
    for (size_t i = Recycle ? m_renderItems.size() : 0; i-- > 0;) {
        SceneObject* object = m_renderItems[i]->gameObject.Get();
        if (!pooled)
            Destroy(object);
        else if (auto* pool = DynamicItemPool::TryGet())
            pool->Recycle(object);
    }
    m_renderItems.clear();
    m_provider = nullptr;  // else the next scrolling would make new ones
}

// --- layout ---

int DynamicList::Count() const { return m_provider ? m_provider->GetListCount() : 0; }

void DynamicList::CalcViewSize() {
    m_viewSize = Owner()->Parent()->Size();
    columns = std::max(1, RowOrColumnCount);
    if (!AutoAdapt) return;
    const auto [extent, size, gap] = IsVertical() ? std::tuple(m_viewSize.x, m_itemSize.x, SpacingSize.x)
                                                  : std::tuple(m_viewSize.y, m_itemSize.y, SpacingSize.y);
    columns = size + gap > 0 ? std::max(1, static_cast<int>((extent + gap) / (size + gap) + 1e-4f)) : 1;
}

float DynamicList::SpaceSum(int line) const {
    return spaceSums.empty() ? 0 : spaceSums[std::min(static_cast<size_t>(line), spaceSums.size() - 1)];
}

DynamicCellRect DynamicList::CellAt(int index) const {
    const int line = index / m_perLineCount;
    const auto place = static_cast<float>(index % m_perLineCount), count = static_cast<float>(m_perLineCount);
    const auto [w, h] = std::pair(m_itemSize.x, m_itemSize.y);
    if (!IsVertical()) return {{LineStart(line) + w, (h + SpacingSize.y) * place, w, h}, index};

    const float step = w + SpacingSize.x;
    float left = 0;
    if (m_ColumnAlignment == ColumnAlignment::Right) left = m_viewSize.x - step * count - SpacingSize.x;
    if (m_ColumnAlignment == ColumnAlignment::Middle) left = (m_viewSize.x - step * count + SpacingSize.x) / 2;
    return {{left + step * place, m_inverse ? LineStart(line) : -LineStart(line) - h, w, h}, index};
}

void DynamicList::ResizeContent(int count) {
    m_viewSize = Owner()->Parent()->Size();
    spaceSums = SpaceList;
    std::partial_sum(spaceSums.begin(), spaceSums.end(), spaceSums.begin());
    m_perLineCount = std::clamp(count, 1, columns);
    const float length = LineStart(Lines(count));
    if (IsVertical())
        Owner()->SetHeight(length);
    else
        Owner()->SetWidth(length);
    if (mScrollRect) {
        const bool scrolls = keepScroll || length > Extent();
        mScrollRect->vertical = scrolls && IsVertical();
        mScrollRect->horizontal = scrolls && !IsVertical();
    }
    const int wanted = IsNormalList ? count : std::min(count, columns * (LinesInView() + ExtraLines));
    while (static_cast<int>(m_renderItems.size()) < wanted) AddItem();
}

bool DynamicList::Scrolls() const {
    return mScrollRect && (IsVertical() ? mScrollRect->vertical : mScrollRect->horizontal);
}

void DynamicList::Layout(bool keepCells) {
    if (AutoMask) CalcViewSize();
    const bool scrolled = Scrolls();
    ResizeContent(Count());
    if (scrolled && !Scrolls())  // nobody could bring it back into view
        ScrollTo(IsVertical() && m_inverse ? Vec2(Owner()->AnchoredPosition().x, -m_viewSize.y) : Along(0), 0);
    for (const auto& item : m_renderItems) {
        if (!keepCells) {
            item->cellRect.reset();
        } else if (item->cellRect) {
            item->cellRect = CellAt(item->cellRect->Index);
            Place(*item);
        }
    }
    MarkDirty();
}

void DynamicList::UpdateList(IDynamicListProvider& provider, bool keepCells) {
    m_provider = &provider;
    Layout(keepCells);
}

void DynamicList::UpdateList() {
    if (IsNormalList)
        CLog::Error("普通列表模式只能使用UpdateList<>泛型方法");
    else
        Layout(false);
}

void DynamicList::ForceRefreshDataProvider() {
    if (Count() > 0) Layout(false);
}

// --- the objects that show the entries ---

DynamicRenderItem* DynamicList::AddItem() {
    m_renderItems.push_back(m_provider->CreateRenderItem());
    DynamicRenderItem& item = *m_renderItems.back();
    item.dynamicListProvider = m_provider;
    UIComponment::DynamicBaseItem* baseItem = makeItem();
    baseItem->OnCreate(*m_provider);

    SceneObject* object = DynamicItemPool::I().Spawn(prefabItem.Get(), Owner());
    item.gameObject = object;
    object->SetAnchors({0, IsVertical() && m_inverse ? 0.f : 1.f});
    object->SetPivot(IsVertical() ? Vec2(0, 0) : Vec2(1, 1));
    object->SetSize(m_itemSize);
    baseItem->InstantiateNoNewItem(object);
    object->SetActive(false);
    item.SetBaseItem(baseItem);
    return &item;
}

DynamicRenderItem* DynamicList::FreeItem() {
    for (const auto& item : m_renderItems)
        if (!item->cellRect) return item.get();
    return AddItem();
}

void DynamicList::Place(DynamicRenderItem& item) {
    if (!item.gameObject) return;
    const Rect& cell = item.cellRect->rect;
    item.gameObject->SetAnchoredPosition({cell.x, IsVertical() ? cell.y : -cell.y});
}

void DynamicList::OnLateUpdate() {
    if (makeItem && std::exchange(m_dirty, false)) RefreshVisible();
}

void DynamicList::RefreshVisible() {
    MarkCellsInView();
    // By index, as what an item does may bring further ones.
    for (size_t i = 0; i < m_renderItems.size(); ++i) {
        DynamicRenderItem& item = *m_renderItems[i];
        if (!item.cellRect) continue;
        const size_t place = static_cast<size_t>(item.cellRect->Index - firstNear);
        if (place < nearCells.size() && nearCells[place] == Cell::Wanted) {
            nearCells[place] = Cell::Held;
        } else {
            item.OnHidden();
            item.cellRect.reset();
        }
    }

    m_renderList.clear();
    for (size_t place = 0; place < nearCells.size(); ++place) {
        if (nearCells[place] != Cell::Wanted) continue;
        DynamicRenderItem* item = FreeItem();
        item->cellRect = CellAt(firstNear + static_cast<int>(place));
        m_renderList.push_back(item);
    }
    for (const auto& item : m_renderItems)
        if (!item->cellRect && item->gameObject) item->gameObject->SetActive(false);
    for (DynamicRenderItem* item : m_renderList) {
        if (!item->cellRect) continue;  // one before it changed the list
        if (item->gameObject) item->gameObject->SetActive(true);
        Place(*item);
        Guarded("list item", [&] { item->Render(); });
        OnNewItemRender();
    }
}

/// Lines lie in order, so only those between the first and the last one in view are looked at.
void DynamicList::MarkCellsInView() {
    const Vec2 scrolled = Owner()->AnchoredPosition();
    const Rect view = IsVertical() ? Rect{0, -m_viewSize.y - scrolled.y, m_viewSize.x, m_viewSize.y}
                                   : Rect{m_itemSize.x - scrolled.x, 0, m_viewSize.x, m_viewSize.y};
    const int count = Count();
    int firstLine = 0, endLine = Lines(count);
    if (!IsNormalList) {
        const float from = !IsVertical() ? -scrolled.x : m_inverse ? view.y : scrolled.y;
        firstLine = FirstLineFrom(from - (IsVertical() ? m_itemSize.y : m_itemSize.x));
        endLine = FirstLineFrom(from + Extent());
    }
    firstNear = firstLine * m_perLineCount;
    const int end = std::min(count, endLine * m_perLineCount);

    ShowMinIdx = ShowMaxIdx = -1;
    nearCells.assign(static_cast<size_t>(std::max(0, end - firstNear)), Cell::Outside);
    for (int index = firstNear; index < end; ++index) {
        if (!IsNormalList && !CellAt(index).Overlaps(view)) continue;
        nearCells[static_cast<size_t>(index - firstNear)] = Cell::Wanted;
        if (ShowMinIdx < 0) ShowMinIdx = index;
        ShowMaxIdx = index;
    }
}

int DynamicList::FirstLineFrom(float place) const {
    int low = 0, high = Lines(Count());
    while (low < high) {
        const int middle = (low + high) / 2;
        if (LineStart(middle) < place)
            low = middle + 1;
        else
            high = middle;
    }
    return low;
}

void DynamicList::RefreshSoft() {
    for (size_t i = 0; i < m_renderItems.size(); ++i) m_renderItems[i]->Render();
}

void DynamicList::UpdateItemData(int index) {
    if (DynamicRenderItem* item = GetItem(index)) item->Render();
}

DynamicRenderItem* DynamicList::GetItem(int index) const {
    for (const auto& item : m_renderItems)
        if (item->cellRect && item->cellRect->Index == index) return item.get();
    return nullptr;
}

void DynamicList::GetVisibleItems(std::vector<BaseItem*>& items) const {
    items.clear();
    for (const auto& item : m_renderItems)
        if (item->cellRect) items.push_back(item->baseItem());
}

// --- scrolling ---

int DynamicList::Checked(int index) const {
    if (index < 0 || index >= Count()) Log::Warning("Locate Index Error " + std::to_string(index));
    return std::clamp(index, 0, std::max(0, Count() - 1));
}

/// The content's position that shows this part of the list first, kept within the list's ends.
Vec2 DynamicList::Along(float along) const {
    const Vec2 size = Owner()->Size(), now = Owner()->AnchoredPosition();
    const float most = std::max(0.f, (IsVertical() ? size.y : size.x) - Extent());
    along = std::clamp(along, 0.f, most);
    return IsVertical() ? Vec2(now.x, along) : Vec2(-along, now.y);
}

void DynamicList::CenteredWithIndex(int index, float duration) {
    const int line = Checked(index) / m_perLineCount;
    const float middle = SpaceSum(line) + (static_cast<float>(line) + 0.5f) * Step();
    Vec2 target = Along(middle - Extent() / 2);
    if (IsVertical() && m_inverse)
        target.y = std::min(-m_viewSize.y, std::max(-Owner()->Size().y, -(middle + m_viewSize.y / 2)));
    ScrollTo(target, duration);
}

void DynamicList::CenteredWithTwoIndex(int first, int second, float duration) {
    for (const int index : {first, second})
        if (index < 0 || index >= Count()) throw std::out_of_range("Locate Index Error " + std::to_string(index));
    const int half = LinesInView() / 2, count = Count();
    const auto middleOf = [&](int index) {
        return (static_cast<float>(index / m_perLineCount) + 0.5f) * Step() - Extent() / 2;
    };
    float along = (middleOf(first) + middleOf(second)) / 2;
    if (half > first && half < second) along = 0;
    if (first > count - half && second > count - half) along = std::numeric_limits<float>::max();
    ScrollTo(Along(along), duration);
}

Vec2 DynamicList::GetCenterPosition(int index) {
    index = Checked(index);
    const int edge = m_perLineCount * (LinesInView() / 2), line = index / m_perLineCount;
    if (index < edge) return Along(0);
    if (index > Count() - 1 - edge) return Along(std::numeric_limits<float>::max());
    return Along(SpaceSum(line) + (static_cast<float>(line) + 0.5f) * Step() - Extent() / 2);
}

void DynamicList::ScrollTo(Vec2 target, float duration) {
    m_scrollRoutine.Stop();
    if (mScrollRect) mScrollRect->StopMovement();
    MarkDirty();
    if (duration <= 0) {
        Owner()->SetAnchoredPosition(target);
        return;
    }
    m_scrollRoutine = MoveAnchoredTo(Owner(), target, duration).SetEase(Ease::Linear).OnStep([this] { MarkDirty(); });
}
