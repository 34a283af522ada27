#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// How long the player has been here today, and the gifts for it.
class OnlineRewardUI : public UtilityPopUIBase {
public:
    void InitializeComponent() override;
    void Refresh() override;
    void CloseBefore() override;
    void RefreshShow(bool canGet);

    Outlet<Text> texOnlineTip{this, "texOnlineTip"};
    Outlet<Image> imgValue{this, "imgValue"};
    Outlet<SceneObject> itemContent{this, "itemContent"};
    Outlet<Button> btnGet{this, "btnGet"};
    Outlet<SceneObject> objNoGet{this, "objNoGet"};
    Outlet<Button> btnClose{this, "btnClose"};

protected:
    void RegisterClickEvents() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
