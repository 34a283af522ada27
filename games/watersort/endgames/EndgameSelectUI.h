#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/endgames/EndgameLevelItem.h"
#include "games/watersort/services/EventPopUI.h"
#include "shell/widgets/AutoLayout_M.h"

namespace DrombPuzzle::UI::MainMenu {

/// The endgames, to choose one. The first try is free; one that was left asks for a video.
class EndgameSelectUI : public EventPopUI {
public:
    void Refresh() override;
    void CloseBefore() override;

    Outlet<GridLayout_M> Content{this, "Content"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<Text> texUnlockTip{this, "texUnlockTip"};
    Outlet<Text> texComTip{this, "texComTip"};
    Outlet<SceneObject> objStartAD{this, "objStartAD"};
    Outlet<UIVideoBtn> btnStartAD{this, "btnStartAD"};
    Outlet<SceneObject> imgGuideHand{this, "imgGuideHand"};
    Outlet<SceneObject> texLockTip{this, "texLockTip"};

protected:
    void RegisterClickEvents() override;

private:
    void SelectLevel(int level);
    void RefreshSelect();
    void ScrollToSelectLevel();
    void StartLevel();
    void StartGuide();

    PooledItems<EndgameLevelItem> endgameLevelItems;
    Tween guideTween;
    bool isLeaving = false;
};

/// How far a list is moved up, so that the chosen row can be seen. All heights in the same units.
struct GridView {
    int perRow, count;
    float rowHeight, rowGap, listHeight, viewHeight;
    float OffsetFor(int selected) const;
};

}  // namespace DrombPuzzle::UI::MainMenu
