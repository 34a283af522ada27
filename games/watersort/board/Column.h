#pragma once
#include "games/watersort/board/CupItemData.h"
#include "games/watersort/board/ICupItem.h"

namespace DrombPuzzle {

/// A column of the board, whatever it holds: liquid in a tube, food on a stick. The loader, the props and the hint know
/// no more of it. `CupItemControl` makes and lists them.
class Column : public Object {
public:
    explicit Column(CupItemData data) : cupItemData(std::move(data)) {}

    CupItemData cupItemData;
    bool isResetCup = false;                                       // a lifted one puts itself down at once
    bool isOpenTipStep_push = false, isOpenTipStep_recei = false;  // the hint's source, the hint's target

    virtual bool IsIdle() const = 0;
    virtual CupPlace Place() const = 0;
    /// Moves only with `apply`, and only a column at rest.
    virtual void SetInitPos(Vec2 position, bool apply) = 0;
    virtual void SetCupSize() = 0;
    /// An undone pour: its last layers go back to where they came from.
    virtual void GiveBack(Column& source, int layers, int colour, bool onTop) = 0;
    /// As the level begins.
    virtual void DropIn(float delay) = 0;
    virtual void Recycle() = 0;
};

}  // namespace DrombPuzzle
