#include "games/watersort/sticks/StickItemControl.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/sticks/PickItem.h"
#include "games/watersort/sticks/StickItem.h"
#include "games/watersort/sticks/StickItemCtrl.h"

namespace DrombPuzzle {

namespace {
CupStickControl& Measures() { return CupStickControl::Instance(); }
}  // namespace

BoardSticks& BoardSticks::I() { return CupStickControl::Instance().itemControl; }

std::vector<Ref<Column>> StickItemControl::Columns() const { return {stickItemCtrls.begin(), stickItemCtrls.end()}; }

Column* StickItemControl::AddStick(SceneObject* object, const CupItemData& data) {
    // its place first: what it holds may arrive inside the call
    const auto place = stickItemCtrls.insert(stickItemCtrls.begin() + data.index, nullptr) - stickItemCtrls.begin();
    StickItemCtrl* stick = BindItem<UI::MainMenu::StickItem>(object)->SetData(data);
    return (stickItemCtrls[static_cast<size_t>(place)] = stick).Get();
}

void StickItemControl::PutDownSelected() {
    if (!CurSelectStickItem || CurSelectStickItem->IsIdle()) return;
    CurSelectStickItem->isResetCup = true;
    CurSelectStickItem = nullptr;
}

// --- questions ---

bool StickItemControl::CheckWaterOperateIsOver() const {
    return !stickItemCtrls.empty() && std::all_of(stickItemCtrls.begin(), stickItemCtrls.end(), [](const auto& stick) {
        return stick && stick->CheckWaterOperateIsOver() && !stick->isCheckComing;
    });
}

bool StickItemControl::CheckAllCupIsIdel() const {
    return std::all_of(stickItemCtrls.begin(), stickItemCtrls.end(),
                       [](const auto& stick) { return stick && stick->CurCupIsIdelState(); });
}

bool StickItemControl::CheckHaveEmptyStick() const {
    return stickItemCtrls.empty() || std::any_of(stickItemCtrls.begin(), stickItemCtrls.end(),
                                                 [](const auto& stick) { return stick && stick->IsEmptyCup(); });
}

int StickItemControl::GetCurComFillStick() const {
    return static_cast<int>(std::count_if(stickItemCtrls.begin(), stickItemCtrls.end(),
                                          [](const auto& stick) { return stick && stick->cupItemData.isFillCom; }));
}

StickItemCtrl* StickItemControl::GetStickItemCtrlByIndex(int index) const {
    for (const auto& stick : stickItemCtrls)
        if (stick && stick->cupItemData.index == index) return stick.Get();
    return nullptr;
}

void StickItemControl::GetCurCupDatas(Tubes& board) const {
    board.clear();
    for (const auto& stick : stickItemCtrls) {
        Tube& pieces = board.emplace_back();
        if (stick) stick->GetCurData(pieces);
    }
}

// --- changes of the whole board ---

void StickItemControl::RecycleCups() {
    CurSelectStickItem = nullptr;
    for (const auto& stick : std::exchange(stickItemCtrls, {}))
        if (stick) stick->Recycle();
}

void StickItemControl::ResetAllCups() {
    if (stickItemCtrls.empty()) return;
    LevelDataRecoder& record = CupCtrl::Instance().levelDataRecoder;
    record.Restart();
    record.GetCupData(static_cast<int>(stickItemCtrls.size()) - 1);  // added ones stay
    record.cupStepRecoder.clear();
    Deal(record.curCupDatas);
}

void StickItemControl::Deal(const Tubes& board) {
    CupCtrl::Instance().StopCheckComCor();
    CupCtrl::Instance().curInComingCups.clear();
    CurSelectStickItem = nullptr;
    std::vector<Ref<UI::MainMenu::PickItem>> pieces;
    for (const auto& stick : stickItemCtrls)
        if (stick) stick->ResetCup(pieces);
    for (size_t i = 0; i < stickItemCtrls.size(); ++i)
        if (stickItemCtrls[i]) stickItemCtrls[i]->ResetBallItems(pieces, i < board.size() ? board[i] : Tube());
    for (const auto& stick : stickItemCtrls)
        if (stick) stick->CheckCupIsCom(true);  // the deal may have sorted one
}

void StickItemControl::Cheer() {
    const float apart = 0.8f / static_cast<float>(std::max(8, GetCurComFillStick()));
    float delay = 0;
    for (const auto& stick : stickItemCtrls)
        if (stick && stick->cupItemData.isFillCom) stick->m_cupItem->Cheer(std::exchange(delay, delay + apart));
}

// --- sizes ---

void StickItemControl::Fit(CupSizeAdpatSystem& sizes, float rowHeight, float usableWidth) {
    CupStickControl& stick = Measures();
    const float count = static_cast<float>(std::max(sizes.maxLineNum, 1));
    sizes.SetCurCupSizeVByCupH(stick.SetCurCupSizeH(rowHeight));
    sizes.cupHcupW_value.SetCurSpecialValue(stick.foodHW_value.curValue02, false);
    if (usableWidth < RankSpaceW(sizes.maxLineNum) * count) {
        stick.foodHW_value.SetCurValue(usableWidth / ((stick.GetCupRankGap(sizes.maxLineNum) + 1) * count), false);
        sizes.SetCurCupSizeVByCupH(stick.GetCupHByBallH());
    }
    if (CupCtrl::Instance().levelLoader.Cups().size() < 3 || rowHeight > sizes.cupHcupW_value.curValue01) return;
    // the lifted ball and the foot of the stick
    sizes.SetCurCupSizeVByCupH((1 - stick.foodUpH / 100 - 0.20895523f) * rowHeight);
}

void StickItemControl::OnHeight(float height) { Measures().RefreshCupSizeByCupHW(height); }

float StickItemControl::RankSpaceW(int sticksPerRow) const {
    return (Measures().GetCupRankGap(sticksPerRow) + 1) * Measures().foodHW_value.curValue02;
}

float StickItemControl::PieceHeight() const { return Measures().foodHW_value.curValue01; }
float StickItemControl::RowGap() const { return Measures().FoodUpH() + Measures().foodHstickH_value.curValue01; }

}  // namespace DrombPuzzle
