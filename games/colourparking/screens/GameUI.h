#pragma once
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// The screen of a level.
class GameUI : public BaseUI {
public:
    void Awake() override;
    void Refresh() override;
    /// A level begins.
    void OnShow() { Refresh(); }
    /// How much of the line has got away.
    void UpdateCollectionProgress(int remaining, int total);

    Outlet<Text> texLevel{this, "texLevel"};
    Outlet<Text> texProgress{this, "texProgress"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnReplay{this, "btnReplay"};
    Outlet<Button> Btn_Sort{this, "Btn_Sort"};
    Outlet<Button> Btn_Remove{this, "Btn_Remove"};
    Outlet<Button> Btn_Refresh{this, "Btn_Refresh"};
};

}  // namespace Proj_Pelk::UI::MainMenu
