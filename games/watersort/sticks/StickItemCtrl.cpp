#include "games/watersort/sticks/StickItemCtrl.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/sticks/PickItem.h"
#include "games/watersort/sticks/StickItem.h"
#include "games/watersort/sticks/StickStates.h"

namespace DrombPuzzle {

StickItemCtrl::StickItemCtrl(UI::MainMenu::StickItem* view, CupItemData data)
    : Column(std::move(data)), m_cupItem(view) {
    SetInitPos(cupItemData.initPos, true);
    CreateWater();
}

// --- its pieces arrive ---

void StickItemCtrl::CreateWater() {
    cupItemData.InitWaterInfo();
    const std::vector<int>& kinds = cupItemData.waterInfo;
    cupItemData.isFillCom = isInitComState = kinds[0] != 0 && IsFullOneColour(kinds, cupItemData.waterNum);
    cupItemData.isCom = cupItemData.isFillCom || kinds[0] == 0;
    if (kinds[0] == 0) return StartStateMachine();
    for (const int kind : kinds)
        if (kind != 0) m_cupItem->SpawnPiece(scope.Guard([this](PickItem* piece) { AfterLoadPickItem(piece); }));
}

void StickItemCtrl::AfterLoadPickItem(PickItem* piece) {
    const std::vector<int>& kinds = cupItemData.waterInfo;
    const auto next = static_cast<size_t>(m_BallItems.Count()) + 1;
    m_BallItems.Push(piece, true);
    piece->SetData(kinds[next - 1]);
    piece->ResetSize(static_cast<int>(next) - 1);
    piece->ShowMask(LevelControl::I().CurIsMaskLevel());
    if (next < kinds.size() && kinds[next] != 0) return;
    if (isInitComState) m_cupItem->ShowComState();
    StartStateMachine();
}

void StickItemCtrl::StartStateMachine() { machine.Start("CupItem_" + std::to_string(Id()), this); }

// --- questions ---

bool StickItemCtrl::CheckWaterOperateIsOver() const {
    const CupState state = curCupState();
    return machine && state != CupState::CupUp && state != CupState::CupDown && state != CupState::ParePushWater;
}

int StickItemCtrl::GetPareOperateColorID_Top() {
    if (curOperaBalls.Count() > 0) return curOperaBalls.Peek(true)->ColorId;
    return m_BallItems.Count() > 0 ? Piece(0).ColorId : 0;
}

int StickItemCtrl::CurCanPushNum_Top() {
    int run = 0;
    while (run < m_BallItems.Count() && Piece(run).ColorId == pushWaterStrategy.ParePushColorID) ++run;
    return run;
}

bool StickItemCtrl::ballsMoveCom() {
    for (int i = 0; i < m_BallItems.Count(); ++i)
        if (!Piece(i).comMove()) return false;
    return true;
}

void StickItemCtrl::GetCurData(Tube& pieces) {
    for (int i = m_BallItems.Count(); i-- > 0;) pieces.push_back(Piece(i).ColorId);
}

// --- place and size ---

CupPlace StickItemCtrl::Place() const { return m_cupItem->Place(); }

void StickItemCtrl::SetInitPos(Vec2 position, bool apply) {
    cupItemData.initPos = position;
    if (apply) m_cupItem->SetInitPos(position);
    const CupPlace place = Place();
    cupItemData.lineIndex = place.row;
    cupItemData.parentRectY = place.rowY;
}

void StickItemCtrl::SetCupSize() {
    m_cupItem->SetCupSize();
    RefreshPickItemSize();
    if (cupItemData.isFillCom && !isCheckComing) m_cupItem->ShowComState();  // what took the pieces' place, too
}

void StickItemCtrl::RefreshPickItemSize() {
    const int count = m_BallItems.Count();
    for (int i = 0; i < count; ++i) Piece(i).ResetSize(count - 1 - i);
}

void StickItemCtrl::DropIn(float delay) { m_cupItem->DropIn(delay); }
void StickItemCtrl::AddSortingOrder() { m_cupItem->AddSortingOrder(); }
void StickItemCtrl::ResetSortingOrder() { m_cupItem->ResetSortingOrder(); }
void StickItemCtrl::OnClick(std::function<void()> action) { m_cupItem->onClick = std::move(action); }
void StickItemCtrl::ShowFlag(bool show, bool canReceive) {
    if (m_cupItem) m_cupItem->ShowFlag(show, canReceive);
}

void StickItemCtrl::Refuse() {
    AudioCtrl::PlayAudio(SoundId::Refuse);
    AudioCtrl::PlayVibrative();
    m_cupItem->Shake();
}

// --- its pieces move ---

Vec2 StickItemCtrl::Slot(int fromTop) const {
    return {0, static_cast<float>(m_BallItems.Count() - 1 - fromTop) * CupStickControl::Instance().foodRealH()};
}

void StickItemCtrl::PreOperateBallUp() {
    const Vec2 lifted = m_cupItem->LiftedPlace();
    cupItemData.operateWaterNum = CurCanPushNum_Top();
    for (int i = 0; i < cupItemData.operateWaterNum; ++i) {
        PickItem& piece = Piece(i);
        piece.moveReader->ClearAllMoveDatas();
        piece.ShowStick(false);
        piece.moveReader->AddMoveDatas(
            lifted - Vec2(0, static_cast<float>(i) * CupStickControl::Instance().foodRealH()), false);
    }
}

void StickItemCtrl::PreOperateBallDown() {
    for (int& lifted = cupItemData.operateWaterNum; lifted > 0; --lifted) {
        Piece(lifted - 1).moveReader->ClearAllMoveDatas();
        Piece(lifted - 1).moveReader->AddMoveDatas(Slot(lifted - 1), false);
    }
}

void StickItemCtrl::GetOperateBall() {
    const Vec2 lifted = m_cupItem->ToWorld(m_cupItem->LiftedPlace());
    for (; cupItemData.operateWaterNum > 0; --cupItemData.operateWaterNum) {
        const Ref<PickItem> piece = m_BallItems.Pop(true);
        piece->moveReader->ClearAllMoveDatas();
        piece->moveReader->AddMoveDatas(lifted, true);
        curOperaBalls.Push(piece, false);
    }
}

void StickItemCtrl::OperaBallsToCup(StickItemCtrl& target) {
    while (curOperaBalls.Count() > 0) {
        const Ref<PickItem> piece = curOperaBalls.Pop(true);
        target.m_cupItem->Take(*piece);
        piece->moveReader->AddMoveDatas(target.m_cupItem->LiftedPlace(), false);
        target.curOperaBalls.Push(piece, false);
    }
}

void StickItemCtrl::GetBallDown() {
    while (curOperaBalls.Count() > 0) {
        const Ref<PickItem> piece = curOperaBalls.Pop(true);
        m_BallItems.Push(piece, true);
        piece->moveReader->AddMoveDatas(Slot(0), false);
    }
}

void StickItemCtrl::StartBallsMove(float speed) {
    for (int i = 0; i < m_BallItems.Count(); ++i) Piece(i).Move(speed);
}

void StickItemCtrl::ClearBllsMoveDatas() {
    for (int i = 0; i < m_BallItems.Count(); ++i) Piece(i).moveReader->ClearAllMoveDatas();
}

void StickItemCtrl::RemainCupBallDown() {
    constexpr float Close = 0.1f;
    for (int i = 0; i < m_BallItems.Count(); ++i) {
        PickItem& piece = Piece(i);
        piece.moveReader->ClearAllMoveDatas();
        const Vec2 way = Slot(i) - Vec2(piece.gameObject->LocalPosition());
        if (std::hypot(way.x, way.y) < Close) {
            piece.SitDown(Slot(i));
            continue;
        }
        piece.moveReader->AddMoveDatas(Slot(i), false);
        piece.Move(CupStickControl::Instance().FoodDownSpParam());
    }
}

void StickItemCtrl::ForceResetCupBalls(bool animate) {
    if (animate) return RemainCupBallDown();
    while (curOperaBalls.Count() > 0) m_BallItems.Push(curOperaBalls.Pop(true), true);
    cupItemData.operateWaterNum = 0;
    for (int i = 0; i < m_BallItems.Count(); ++i) {
        Piece(i).moveReader->ClearAllMoveDatas();
        Piece(i).SitDown(Slot(i));
    }
}

void StickItemCtrl::GiveBack(Column& source, int layers, int, bool onTop) {
    auto& stick = static_cast<StickItemCtrl&>(source);
    ForceResetCupBalls(false);
    stick.ForceResetCupBalls(false);
    m_cupItem->ShowCap(false);
    for (; layers > 0 && m_BallItems.Count() > 0; --layers) {
        const Ref<PickItem> piece = m_BallItems.Pop(true);
        stick.m_cupItem->Take(*piece);
        stick.m_BallItems.Push(piece, onTop);
    }
    stick.ForceResetCupBalls(false);
    for (StickItemCtrl* each : {this, &stick}) {
        each->pushWaterStrategy.RefreshParePushColorID(0);
        each->CheckCupIsCom(false);
    }
    stick.m_cupItem->Hop();
}

// --- completion ---

void StickItemCtrl::CheckCupIsCom(bool skipIfComplete) {
    if (!m_cupItem || !LevelControl::I().levelLoadCom || (skipIfComplete && cupItemData.isFillCom)) return;
    CupCtrl& board = CupCtrl::Instance();
    Tube kinds;
    GetCurData(kinds);
    cupItemData.isFillCom = isCheckComing = IsFullOneColour(kinds, cupItemData.waterNum);
    cupItemData.isCom = cupItemData.isFillCom || kinds.empty();
    if (cupItemData.isFillCom) {
        UncoverTop();
        board.AddInComingCups(cupItemData.index);
        LevelControl::I().SetCurLevelcomCupNum(board.itemControl.GetCurComFillCup());
        AdControl::I().CheckShowJyvGamingInsertControlInsertAD(board.itemControl.GetCurComFillCup());
        m_cupItem->PlayComAnim();
        return;
    }
    isInitComState = false;
    if (!kinds.empty() || board.curInComingCups.empty()) board.TellRest();
}

void StickItemCtrl::CompletionShown() {
    isCheckComing = false;
    CupCtrl::Instance().StartCheckLvComAfterComCup(cupItemData.index);
    AdControl::I().ShowJyvGamingInsertControlInsertAD();
}

void StickItemCtrl::UncoverTop() {
    for (int i = 0; i < m_BallItems.Count() && Piece(i).ColorId == Piece(0).ColorId; ++i) Piece(i).ShowMask(false);
}

void StickItemCtrl::SetComSprite(bool finished) {
    for (int i = 0; i < m_BallItems.Count(); ++i) Piece(i).SetSpriteCom(finished);
}

// --- life ---

void StickItemCtrl::ResetCup(std::vector<Ref<PickItem>>& pieces) {
    isRestartResetCup = !IsIdle();
    isCheckComing = isInitComState = isTappedMeanwhile = false;
    cupItemData.isCom = cupItemData.isFillCom = false;
    m_cupItem->ShowCap(false);
    ForceResetCupBalls(false);
    while (m_BallItems.Count() > 0) pieces.push_back(m_BallItems.Pop(true));
}

void StickItemCtrl::ResetBallItems(std::vector<Ref<PickItem>>& pieces, const Tube& kinds) {
    for (const int kind : kinds) {
        const auto piece =
            std::find_if(pieces.begin(), pieces.end(), [&](const auto& each) { return each->ColorId == kind; });
        if (piece == pieces.end()) {
            CLog::Error(Format("There is no piece of kind {0} for skewer {1}", kind, cupItemData.index));
            continue;
        }
        m_cupItem->Take(**piece);
        (*piece)->ShowMask(LevelControl::I().CurIsMaskLevel());
        m_BallItems.Push(*piece, true);
        pieces.erase(piece);
    }
    UncoverTop();
    ForceResetCupBalls(false);
    pushWaterStrategy.RefreshParePushColorID(0);
    m_cupItem->Hop();
}

void StickItemCtrl::Recycle() {
    machine.DestoryFsm();
    for (Pieces* pieces : {&m_BallItems, &curOperaBalls})
        while (pieces->Count() > 0)
            if (const Ref<PickItem> piece = pieces->Pop(true)) piece->Recycle();
    if (auto* view = std::exchange(m_cupItem, nullptr).Get()) view->Recycle();
    DestroyNow(this);
}

}  // namespace DrombPuzzle
