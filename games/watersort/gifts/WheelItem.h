#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/gifts/WheelEvDayRewardControl.h"

namespace DrombPuzzle::UI::MainMenu {

/// What lies on one slot of the wheel.
class WheelItem : public BaseItem {
public:
    void SetData(const WheelComRewardData& reward, int place);
    void Recycle();

    Outlet<Image> imgFace{this, "imgFace"};
    Outlet<Image> imgItemIcon{this, "imgItemIcon"};
    Outlet<Text> texOutLineNum{this, "texOutLineNum"};  // below the number
    Outlet<Text> texNum{this, "texNum"};
};

}  // namespace DrombPuzzle::UI::MainMenu
