#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A level on the stick mode's way. A tap chooses it.
class StickLevelItem : public BaseItem {
public:
    int levelIndex = std::numeric_limits<int>::min();  // none yet

    /// A level below 1 hides it.
    void RefreshLevelIndex(int level);
    void RefreshSelectState();
    void SetPos(Vec2 position) { gameObject->SetAnchoredPosition(position); }
    void Recycle();

    Outlet<Image> Img_LevelBG{this, "Img_LevelBG"};
    Outlet<Image> objSelectFlag{this, "objSelectFlag"};
    Outlet<Text> txt_LevelNum{this, "txt_LevelNum"};
    Outlet<Image> imgIcon{this, "imgIcon"};  // its skewer: waiting, or done

protected:
    void InitializeComponent() override;

private:
    void OnItemClick();
};

}  // namespace DrombPuzzle::UI::MainMenu
