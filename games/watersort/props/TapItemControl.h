#pragma once
#include "games/watersort/props/MainFunPropControl.h"

namespace DrombPuzzle {

/// The faucet: one pour from the bottom of a tube.
class TapItemControl final : public SavedProp<TapItemManager> {
public:
    TapItemControl();
    bool IsCanClickItem() const override;
    void Use(int num, bool fromButton) override;
    void UseOver() override;
    void SetTapState();

private:
    bool PropOperate() override;
    void ReadOldPropData(const PropData& old) override;
};

}  // namespace DrombPuzzle
