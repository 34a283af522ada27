#pragma once
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A box on the bar of today's time. It opens when its gift is taken; the next one shows what it holds.
class OnlineRewardItem : public PooledItem {
public:
    int stageIndex = 0;

    void SetData(int stage);
    void RefreshStateShow();

    Outlet<Image> CloseBoxImage{this, "CloseBoxImage"};
    Outlet<Image> OpenBoxImage{this, "OpenBoxImage"};
    Outlet<Text> TargetValueText{this, "TargetValueText"};
    Outlet<SceneObject> LigEffObj{this, "LigEffObj"};
    Outlet<SceneObject> objTip{this, "objTip"};
    Outlet<Image> imgItem{this, "imgItem"};
    Outlet<Text> texItemNum{this, "texItemNum"};

private:
    void ShowNextGift();
};

}  // namespace DrombPuzzle::UI::MainMenu
