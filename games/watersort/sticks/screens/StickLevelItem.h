#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/screens/home/DiffFlag.h"

namespace DrombPuzzle::UI::MainMenu {

/// A level on the stick mode's way. A tap chooses it.
class StickLevelItem : public BaseItem {
public:
    int levelIndex = std::numeric_limits<int>::min();  // none yet

    /// A level below 1 hides it.
    void RefreshLevelIndex(int level);
    void RefreshSelectState();
    void ShowOnceFlg(bool show);
    void SetPos(Vec2 position) { gameObject->SetAnchoredPosition(position); }
    void Recycle();

    Outlet<Image> Img_LevelBG{this, "Img_LevelBG"};
    Outlet<Image> objSelectFlag{this, "objSelectFlag"};
    Outlet<Text> txt_LevelNum{this, "txt_LevelNum"};
    Outlet<Image> imgIcon{this, "imgIcon"};                    // its skewer: waiting, or done
    Outlet<SceneObject> objOnceComFlg{this, "objOnceComFlg"};  // the mark of a first try stands there
    Outlet<SceneObject> objOnceComEff{this, "objOnceComEff"};
    Outlet<SceneObject> objPlaxpuzzle{this, "objPlaxpuzzle"};  // pictures come after it
    Outlet<RawImage> imgPlaxpuzzleIcon{this, "imgPlaxpuzzleIcon"};

protected:
    void InitializeComponent() override;

private:
    void OnItemClick();
    void RefreshMarks();
    void ShowPlaxpuzzleIcon();

    DiffFlag diffFlag{this};
};

}  // namespace DrombPuzzle::UI::MainMenu
