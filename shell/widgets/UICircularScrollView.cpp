#include "shell/widgets/UICircularScrollView.h"

namespace CircularScrollView {

void UICircularScrollView::Init(CellCallback fill, CellCallback click, ButtonCallback button) {
    if (button) m_FuncOnButtonClickCallBack = std::move(button);
    Init(std::move(fill), std::move(click));
}

void UICircularScrollView::Init(CellCallback fill, CellCallback click) {
    m_FuncCallBackFunc = std::move(fill);
    m_FuncOnClickCallBack = std::move(click);
    if (std::exchange(m_HasInit, true)) return;
    m_ScrollRect = Owner()->Get<ScrollView>();
    m_Content = m_ScrollRect->content;
    if (!m_CellSceneNode) m_CellSceneNode = m_Content->Child(0);

    SceneObject& cell = *m_CellSceneNode;
    const Vec2 size = cell.Size();
    m_CellObjectWidth = size.x;
    m_CellObjectHeight = size.y;
    cell.SetPivot({0, 1});
    FixAnchors(cell);
    cell.SetAnchoredPosition({0, 0});
    cell.SetSize(size);
    ReturnCell(cell.Copy(m_Content.Get()));

    UpdateSize();
    m_Content->SetPivot({0, 1});
    FixAnchors(*m_Content);
    m_ContentWidth = m_Content->Size().x;
    m_ContentHeight = m_Content->Size().y;

    m_ScrollRect->moved.Clear();
    m_ScrollRect->moved.Add(Bind<&UICircularScrollView::OnScrollMoved>(this));
    m_ScrollRect->moved.Add(Bind<&UICircularScrollView::RefreshArrows>(this));
    RefreshArrows();
}

/// Keeps the start of the content at the start of the view, whatever the author's anchors were.
void UICircularScrollView::FixAnchors(SceneObject& object) const {
    const Vec2 min = object.AnchorMin(), max = object.AnchorMax(), corner(0, 1);
    const Vec2 from = IsVertical() ? corner : Vec2(0, 0), to = IsVertical() ? Vec2(1, 1) : corner;
    if (!(min == corner && max == corner) && !(min == from && max == to)) object.SetAnchors(from, to);
}

void UICircularScrollView::UpdateSize() {
    m_PlaneWidth = Owner()->Size().x;
    m_PlaneHeight = Owner()->Size().y;
}

void UICircularScrollView::DisposeAll() {
    m_FuncCallBackFunc = {};
    m_FuncOnClickCallBack = {};
}

// --- cells ---

bool UICircularScrollView::IsOutOfView(float place) const {
    const Vec2 scrolled = m_Content->AnchoredPosition();
    if (IsVertical()) return place + scrolled.y > m_CellObjectHeight || place + scrolled.y < -m_PlaneHeight;
    return place + scrolled.x < -m_CellObjectWidth || place + scrolled.x > m_PlaneWidth;
}

SceneObject* UICircularScrollView::TakeCell() {
    SceneObject* cell = nullptr;
    while (!cell && !poolsObj.empty()) {
        cell = poolsObj.back().Get();
        poolsObj.pop_back();
    }
    if (!cell) cell = m_CellSceneNode->Copy(m_Content.Get());
    cell->SetLocalScale(1);
    cell->SetActive(true);
    return cell;
}

void UICircularScrollView::ReturnCell(SceneObject* cell) {
    if (!cell) return;
    poolsObj.push_back(cell);
    cell->SetActive(false);
}

void UICircularScrollView::ShowCell(int index) {
    CellInfo& cell = m_CellInfos[static_cast<size_t>(index)];
    if (!cell.obj) cell.obj = TakeCell();
    cell.obj->SetAnchoredPosition(cell.pos);
    cell.obj->SetName(std::to_string(index));
    NotifyCell(m_FuncCallBackFunc, cell.obj.Get());
}

void UICircularScrollView::HideCell(CellInfo& cell) {
    ReturnCell(cell.obj.Get());
    cell.obj = nullptr;
}

void UICircularScrollView::NotifyCell(const CellCallback& callback, SceneObject* cell) {
    callback(cell, ParseInt(cell->Name()).value_or(-1) + 1);
}

void UICircularScrollView::ShowList(int num) {
    num = std::max(0, num);
    const int row = std::max(1, m_Row), lines = (num + row - 1) / row;
    const Vec2 size = m_Content->Size(), scrolled = m_Content->AnchoredPosition();
    const float stepX = m_CellObjectWidth + m_Spacing, stepY = m_CellObjectHeight + m_Spacing;
    if (IsVertical())
        m_ContentWidth = size.x, m_ContentHeight = std::max(m_PlaneHeight, stepY * static_cast<float>(lines));
    else
        m_ContentHeight = size.y, m_ContentWidth = std::max(m_PlaneWidth, stepX * static_cast<float>(lines));
    m_Content->SetSize({m_ContentWidth, m_ContentHeight});
    if (num != m_MaxCount) m_Content->SetAnchoredPosition(IsVertical() ? Vec2(scrolled.x, 0) : Vec2(0, scrolled.y));

    const int kept = !m_IsInited || m_IsClearList ? 0 : std::min(num, m_MaxCount);
    for (size_t i = static_cast<size_t>(kept); i < m_CellInfos.size(); ++i) HideCell(m_CellInfos[i]);
    m_CellInfos.resize(static_cast<size_t>(num));
    m_MinIndex = m_MaxIndex = -1;
    for (int i = 0; i < std::ssize(m_CellInfos); ++i) {  // whoever fills a cell may show another list
        CellInfo& cell = m_CellInfos[static_cast<size_t>(i)];
        const auto line = static_cast<float>(i / row), place = static_cast<float>(i % row);
        if (i >= kept)
            cell.pos = IsVertical() ? Vec3(place * stepX, -line * stepY) : Vec3(line * stepX, -place * stepY);
        if (IsOutOfView(cell)) {
            HideCell(cell);
            continue;
        }
        if (m_MinIndex < 0) m_MinIndex = i;
        m_MaxIndex = i;
        ShowCell(i);
    }
    m_MaxCount = static_cast<int>(std::ssize(m_CellInfos));
    m_IsInited = true;
    RefreshArrows();
}

void UICircularScrollView::OnScrollMoved(Vec2) {
    for (size_t i = 0; i < m_CellInfos.size(); ++i) {
        CellInfo& cell = m_CellInfos[i];
        if (IsOutOfView(cell)) {
            if (cell.obj) HideCell(cell);
        } else if (!cell.obj) {
            ShowCell(static_cast<int>(i));
        }
    }
}

void UICircularScrollView::UpdateList() {
    for (int index = 1; index <= std::ssize(m_CellInfos); ++index) UpdateCell(index);
}

void UICircularScrollView::UpdateCell(int index) {
    if (index < 1 || static_cast<size_t>(index) > m_CellInfos.size()) return;
    const CellInfo& cell = m_CellInfos[static_cast<size_t>(index - 1)];
    if (cell.obj && !IsOutOfView(cell)) NotifyCell(m_FuncCallBackFunc, cell.obj.Get());
}

void UICircularScrollView::RefreshArrows() {
    const Vec2 part = m_ScrollRect->Part();
    const float start = IsVertical() ? part.y : 1 - part.x;  // 1 at the beginning of the list
    const bool overflows = (IsVertical() ? m_ContentHeight - m_PlaneHeight : m_ContentWidth - m_PlaneWidth) >= 10;
    if (m_PointingFirstArrow) m_PointingFirstArrow->SetActive(overflows && start < 0.9f);
    if (m_PointingEndArrow) m_PointingEndArrow->SetActive(overflows && start > 0.1f);
}

}  // namespace CircularScrollView
