#pragma once
#include "engine/canvas/Groups.h"
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// Lies over the fridge while a level is played.
class MainUI : public BaseUI {
public:
    void Awake() override;
    void Dispose() override;

    // What the board and the levels call
    void OnLevelLoadFinish() {}
    /// Closes the open drawer and ends taking out.
    void CloseGrid();
    void ShowCloseGrid();
    void ShowRecall(bool show);
    void RefreshRecall() {}
    /// Hides the level's buttons at its end.
    void SetUIHide();
    void ResetGuideState() {}
    /// Gives the gold at once and lets coins fly.
    void FlyCoin(int count);

    Ref<AlphaGroup> textLevelCanvas;
    bool isClickItemGroupGuideComplete = false;

    Outlet<Text> textLevel{this, "textLevel"};
    Outlet<Button> btnCloseGrid{this, "btnCloseGrid"};
    Outlet<Button> btnRecall{this, "btnRecall"};
    Outlet<Button> btnReStart{this, "btnReStart"};

private:
    void SetLevelText();
    void Recall();
    static void Slide(Button* button, bool in);
};

}  // namespace Proj_Sarn::UI::MainMenu
