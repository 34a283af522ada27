#include "games/drawline/screens/SelectLevelUI.h"

#include "engine/anim/ClipPlayer.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/OptionalParts.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/flow/LevelControl.h"

namespace Proj_Quib {

void CirculateViewQUIB::ShowList(int count) {
    UICircularScrollView::ShowList(count);
    if (!IsVertical()) return;
    constexpr float above = 50;  // the first line
    const int row = std::max(1, m_Row);
    const float stepX = m_CellObjectWidth + m_Spacing, stepY = m_CellObjectHeight + m_Spacing,
                aside = (m_PlaneWidth + m_Spacing - stepX * static_cast<float>(row)) / 2;
    CLog::LogByColor(0, 1, 0, 1, Format("左右间距{0}上间距{1}格子间距{2}", aside, above, m_Spacing));
    for (int i = 0; i < std::ssize(m_CellInfos); ++i) {
        CircularScrollView::CellInfo& cell = m_CellInfos[static_cast<size_t>(i)];
        cell.pos = Vec3(aside + stepX * static_cast<float>(i % row), -above - stepY * static_cast<float>(i / row));
        if (cell.obj) cell.obj->SetAnchoredPosition(cell.pos);
    }
    m_ContentHeight += above;
    m_Content->SetSize({m_ContentWidth, m_ContentHeight});
    if (const int level = Levels().CurLevelId(); level > 12) {
        const float most = std::max(0.f, m_ContentHeight - m_PlaneHeight);
        m_Content->SetAnchoredPosition(
            {m_Content->AnchoredPosition().x, std::min(stepY * static_cast<float>((level - 9) / row), most)});
    }
    OnScrollMoved({});
}

namespace UI::MainMenu {

// --- a level ---

void SelLvItem::Awake() { AddClick(gameObject->Get<Button>(), &SelLvItem::OnItemClick); }

void SelLvItem::SetData(int to) {
    index = to;
    const int level = index + 1, current = Levels().CurLevelId(), highest = Levels().MaxLevelId();
    const bool reached = level <= highest, played = level == current;
    SetText(txtlevel, LangModule::I().Get("LevelID") + ToText(level));
    Show(imgGreen, reached && played);
    Show(imgPurple, reached && !played);
    Show(imgLock, !reached);
    Show(Xingxing, reached);
    const int stars = Levels().GetXingNumberById(level);
    for (int i = 0; Xingxing && i < Xingxing->ChildCount(); ++i) Show(Xingxing->Child(i)->Child(0), i < stars);
}

void SelLvItem::OnItemClick() {
    const int level = index + 1;
    if (level > Levels().MaxLevelId()) return MsgDispatcher::SendMessage(Msg::ShowLevelLock);
    CLog::LogByColor(1, 0, 0, 1, "self_Click", level);
    Level::LevelControl::I().SelectLevel_Skip(level);
    MsgDispatcher::SendMessage(Msg::CloseSelectLevelUI);
}

// --- the list ---

void SelectLevelUI::Awake() {
    MsgDispatcher::AddEventListener(Msg::CloseSelectLevelUI, {this, [this](const Args&) { OnClose(); }});
    MsgDispatcher::AddEventListener(Msg::ShowLevelLock, {this, [this](const Args&) {
                                                             if (auto* own = gameObject->Get<ClipPlayer>()) own->Play();
                                                         }});
    AddClick(btnClose, &SelectLevelUI::OnClose);
    if (!scrollRect) return;
    scrollRect->Init({this, [this](SceneObject* cell, int place) { OnLevelCell(cell, place); }});
    // Without a limit of the line no level leaves stars.
    constexpr int most = 10'000;  // testers may jump anywhere
    const int withStars = static_cast<int>(std::ssize(Levels().LevelXingCount()));
    scrollRect->ShowList(std::max(withStars, std::min(Levels().MaxLevel(), most)) + 100);
}

void SelectLevelUI::OnLevelCell(SceneObject* cell, int place) {
    if (!cells.Find(cell->Id())) cells.Put(cell->Id(), BindItem<SelLvItem>(cell));
    (*cells.Find(cell->Id()))->SetData(place - 1);
}

void SelectLevelUI::OnClose() {
    MsgDispatcher::SendMessage(Msg::CheckDrawLine);  // the press that opened the list began a stroke
    CloseSelf();
}

}  // namespace UI::MainMenu
}  // namespace Proj_Quib
