#pragma once
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// An endgame in the list: won, open, locked; one of them is chosen.
class EndgameLevelItem : public PooledItem {
public:
    void Awake() override;
    void SetData(int level);
    void SetSelect(int level);
    void Recycle() override;

    std::function<void(int level)> onClick;

    Outlet<Image> imgUnlockBg{this, "imgUnlockBg"};
    Outlet<Image> imgComBg{this, "imgComBg"};
    Outlet<Image> imgSelectBg{this, "imgSelectBg"};
    Outlet<Image> imgLockBg{this, "imgLockBg"};
    Outlet<SceneObject> objCoin{this, "objCoin"};
    Outlet<SceneObject> objCoinEff{this, "objCoinEff"};
    Outlet<Text> texCoin{this, "texCoin"};
    Outlet<Text> texIndex{this, "texIndex"};

private:
    void RefreshState();
    int levelIndex = 0;
    bool isUnlock = false, isLock = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
