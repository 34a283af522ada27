#pragma once
#include "engine/base/Object.h"
#include "games/watersort/board/BoardSticks.h"

namespace DrombPuzzle {

class StickItemCtrl;

/// The skewers of the board in board order.
class StickItemControl final : public BoardSticks {
public:
    std::vector<Ref<StickItemCtrl>> stickItemCtrls;
    Ref<StickItemCtrl> CurSelectStickItem;  // lifted; once a target is picked, that one

    StickItemCtrl* GetStickItemCtrlByIndex(int index) const;

    std::vector<Ref<Column>> Columns() const override;
    Column* AddStick(SceneObject* object, const CupItemData& data) override;
    void PutDownSelected() override;
    bool CheckWaterOperateIsOver() const override;
    bool CheckAllCupIsIdel() const override;
    bool CheckHaveEmptyStick() const override;
    int GetCurComFillStick() const override;
    void GetCurCupDatas(Tubes& board) const override;
    void RecycleCups() override;
    void ResetAllCups() override;
    void Deal(const Tubes& board) override;
    void Cheer() override;

    void Fit(CupSizeAdpatSystem& sizes, float rowHeight, float usableWidth) override;
    void OnHeight(float height) override;
    float RankSpaceW(int sticksPerRow) const override;
    float PieceHeight() const override;
    float RowGap() const override;
};

}  // namespace DrombPuzzle
