#pragma once
#include "games/watersort/props/MainFunPropControl.h"

namespace DrombPuzzle {

class Column;

/// One more tube, once a level.
class AddCupItemControl final : public SavedProp<AddCupManager> {
public:
    AddCupItemControl();
    bool IsCanClickItem() const override;
    std::string GetGuideStr() const override;
    std::string GetGrayTipStr() const override;

    /// `isDeadReplay`: a replay has paid for it, and the level keeps its own.
    void AddOneCup(bool isDeadReplay);
    /// Whether this level has had its tube.
    bool IsUsedHere() const;
    void RecodeAddCupLevel();
    void SetIconName();
    void UseOver() override { isUsing = isStartUse = IsUsedHere(); }

private:
    bool PropOperate() override;
    void ReadOldPropData(const PropData& old) override;
    Routine Load(Ref<Column> last, bool isDeadReplay);
    void Refuse(bool isDeadReplay);
    void AfterAddOneCup(SceneObject* object, const Column& last, bool isDeadReplay);
};

}  // namespace DrombPuzzle
