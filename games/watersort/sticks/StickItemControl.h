#pragma once
#include "engine/base/Object.h"
#include "games/watersort/board/BoardRules.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

class Column;
class StickItemCtrl;
struct CupItemData;

/// The skewers of the board in board order, and what the board asks about all of them.
class StickItemControl {
public:
    std::vector<Ref<StickItemCtrl>> stickItemCtrls;
    Ref<StickItemCtrl> CurSelectStickItem;  // lifted; once a target is picked, that one

    std::vector<Ref<Column>> Columns() const;
    /// A new one, in its place on the board.
    Column* AddStick(SceneObject* object, const CupItemData& data);
    void PutDownSelected();

    bool CheckWaterOperateIsOver() const;
    bool CheckAllCupIsIdel() const;
    bool CheckHaveEmptyStick() const;
    /// Skewers that are full with one kind.
    int GetCurComFillStick() const;
    StickItemCtrl* GetStickItemCtrlByIndex(int index) const;
    void GetCurCupDatas(Tubes& board) const;

    void RecycleCups();
    /// Back to the start of the level.
    void ResetAllCups();
    /// Spreads the pieces that are there over the skewers as the board says.
    void Deal(const Tubes& board);
    void Cheer();
};

}  // namespace DrombPuzzle
