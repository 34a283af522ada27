#pragma once
#include "games/watersort/props/MainFunPropControl.h"

namespace DrombPuzzle {

/// Deals the colours of unsorted tubes anew.
class RearrItemControl final : public SavedProp<RearrItemManager> {
public:
    RearrItemControl();
    bool IsCanClickItem() const override;
    std::string GetGuideStr() const override;

private:
    bool PropOperate() override;
    bool IsOffered() const override;
};

}  // namespace DrombPuzzle
