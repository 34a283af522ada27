#pragma once
#include "games/watersort/board/BoardRules.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

class Column;
class CupSizeAdpatSystem;
struct CupItemData;

/// The skewers that stand on the board in place of tubes while `LevelControl::hasSticks` is on, as the board sees them.
class BoardSticks {
public:
    virtual ~BoardSticks() = default;
    static BoardSticks& I();

    virtual std::vector<Ref<Column>> Columns() const = 0;
    /// A new one, in its place on the board.
    virtual Column* AddStick(SceneObject* object, const CupItemData& data) = 0;
    virtual void PutDownSelected() = 0;

    virtual bool CheckWaterOperateIsOver() const = 0;
    virtual bool CheckAllCupIsIdel() const = 0;
    virtual bool CheckHaveEmptyStick() const = 0;
    /// Those that are full with one kind.
    virtual int GetCurComFillStick() const = 0;
    virtual void GetCurCupDatas(Tubes& board) const = 0;

    virtual void RecycleCups() = 0;
    /// Back to the start of the level.
    virtual void ResetAllCups() = 0;
    /// Spreads the pieces that are there over the skewers as the board says.
    virtual void Deal(const Tubes& board) = 0;
    virtual void Cheer() = 0;

    // --- sizes, in units of the board's area ---
    virtual void Fit(CupSizeAdpatSystem& sizes, float rowHeight, float usableWidth) = 0;
    /// The height has changed.
    virtual void OnHeight(float height) = 0;
    /// Between the centres of two in a row.
    virtual float RankSpaceW(int sticksPerRow) const = 0;
    virtual float PieceHeight() const = 0;
    /// Above the lower of two rows, for what is lifted there.
    virtual float RowGap() const = 0;
};

}  // namespace DrombPuzzle
