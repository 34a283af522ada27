#pragma once
#include "games/watersort/gifts/WheelEvDayRewardControl.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// What lies on one slot of the wheel.
class WheelItem : public PooledItem {
public:
    void SetData(const WheelComRewardData& reward, int place);

    Outlet<Image> imgFace{this, "imgFace"};
    Outlet<Image> imgItemIcon{this, "imgItemIcon"};
    Outlet<Text> texOutLineNum{this, "texOutLineNum"};  // below the number
    Outlet<Text> texNum{this, "texNum"};
};

}  // namespace DrombPuzzle::UI::MainMenu
