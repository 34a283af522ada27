#pragma once
#include "games/watersort/board/Column.h"
#include "games/watersort/board/ColumnState.h"
#include "games/watersort/sticks/QueueStack.h"
#include "games/watersort/sticks/StickPickStrategy.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class PickItem;
class StickItem;
}

/// The logic of one skewer: its pieces of food, those that fly, and what a tap does. It ends with `Recycle`.
///
/// A piece belongs to the skewer that the board's record names, from the moment of the pour on: while it flies, it
/// waits in `curOperaBalls` of its target.
class StickItemCtrl : public Column {
public:
    using PickItem = UI::MainMenu::PickItem;
    using Pieces = QueueStack<Ref<PickItem>>;

    StickItemCtrl(UI::MainMenu::StickItem* view, CupItemData data);

    Ref<UI::MainMenu::StickItem> m_cupItem;
    StickPickStrategy pushWaterStrategy{this};
    Pieces m_BallItems;    // 0 is the uppermost
    Pieces curOperaBalls;  // in flight, the first to land on top
    bool isRestartResetCup = false;
    bool isCheckComing = false;      // its completion is being shown
    bool isInitComState = false;     // full with one kind when it was loaded
    bool isTappedMeanwhile = false;  // while its food still moved

    // --- questions ---
    int GetPareOperateColorID_Top();
    int CurCanPushNum_Top();
    int CurCanReceiveNum() const { return cupItemData.waterNum - m_BallItems.Count() - curOperaBalls.Count(); }
    bool IsEmptyCup() const { return m_BallItems.Count() + curOperaBalls.Count() == 0; }
    bool IsCom() const { return cupItemData.isCom; }
    bool IsIdle() const override { return !machine || CurCupIsIdelState(); }
    CupState curCupState() const { return machine.State(); }
    bool CurCupIsIdelState() const { return curCupState() == CupState::CupIdel; }
    bool CurCupIsUpState() const { return machine.IsUp(); }
    /// It neither hands over nor goes down.
    bool CheckWaterOperateIsOver() const;
    /// No piece moves.
    bool ballsMoveCom();
    /// Bottom first.
    void GetCurData(Tube& pieces);

    // --- place and size ---
    CupPlace Place() const override;
    void SetInitPos(Vec2 position, bool apply) override;
    void SetCupSize() override;
    void RefreshPickItemSize();
    void DropIn(float delay) override;
    void AddSortingOrder();
    void ResetSortingOrder();
    void OnClick(std::function<void()> action);
    void ShowFlag(bool show, bool canReceive);
    /// Shakes: nothing goes there now.
    void Refuse();

    // --- its pieces move ---
    void PreOperateBallUp();
    void PreOperateBallDown();
    /// The lifted pieces that go over leave the skewer.
    void GetOperateBall();
    void OperaBallsToCup(StickItemCtrl& target);
    void GetBallDown();
    void StartBallsMove(float speed);
    void ClearBllsMoveDatas();
    /// What isn't in its place goes there.
    void RemainCupBallDown();
    void ForceResetCupBalls(bool animate);
    void GiveBack(Column& source, int layers, int colour, bool onTop) override;

    // --- completion ---
    void CheckCupIsCom(bool skipIfComplete);
    /// The skewer has been admired.
    void CompletionShown();
    void SetComSprite(bool finished);
    /// On covered levels: what can be taken is seen.
    void UncoverTop();

    // --- life ---
    /// Hands all its pieces over.
    void ResetCup(std::vector<Ref<PickItem>>& pieces);
    /// Takes for each kind the first such piece.
    void ResetBallItems(std::vector<Ref<PickItem>>& pieces, const Tube& kinds);
    void Recycle() override;

private:
    void CreateWater();
    void AfterLoadPickItem(PickItem* piece);
    void StartStateMachine();
    void SitDown();  // all at once
    Vec2 Slot(int fromTop) const;
    PickItem& Piece(int fromTop) { return *m_BallItems[fromTop]; }

    ColumnMachine<StickItemCtrl> machine;
};

}  // namespace DrombPuzzle
