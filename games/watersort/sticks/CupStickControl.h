#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/board/CupSizeAdpatSystem.h"

namespace DrombPuzzle {

class Column;
struct CupItemData;

/// The columns of the stick mode, where balls are moved between sticks instead of liquid between tubes.
class StickItemControl {
public:
    std::vector<Ref<Column>> Columns() const { return {}; }
    /// A new one, in its place on the board.
    Column* AddStick(SceneObject* /*object*/, const CupItemData& /*data*/) { return nullptr; }
    void PutDownSelected() {}

    bool CheckWaterOperateIsOver() const { return true; }
    bool CheckAllCupIsIdel() const { return true; }
    bool CheckHaveEmptyStick() const { return true; }
    int GetCurComFillStick() const { return 0; }
    void GetCurCupDatas(Tubes&) const {}
    void RecycleCups() {}
    void ResetAllCups() {}
};

/// The stick mode isn't built yet: `isInModel` stays off, and nothing here is reached while it does.
class CupStickControl : public GameFramework::SingleClass<CupStickControl> {
public:
    bool isInModel = false;
    StickItemControl itemControl;

    SizeRatioValue foodHW_value, foodHstickH_value;
    float foodUpH = 0;
    float FoodUpH() const { return foodUpH; }
    float SetCurCupSizeH(float rowHeight) { return rowHeight; }
    float GetCupHByBallH() const { return foodHW_value.curValue01; }
    float GetCupRankGap(int /*cupsPerRow*/) const { return 0; }
    void RefreshCupSizeByCupHW(float /*cupHeight*/) {}
};

}  // namespace DrombPuzzle
