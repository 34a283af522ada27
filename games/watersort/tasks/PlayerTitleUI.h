#pragma once
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/services/EventPopUI.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A title as a badge, wherever one is shown.
class TitlePlate : public BaseItem {
public:
    /// Grey for one that isn't won.
    void SetData(const PlayerTitleConfig& title, bool isWon);

    Outlet<Image> imgTitleBg{this, "imgTitleBg"};
    Outlet<Image> imgTitleFlg{this, "imgTitleFlg"};
    Outlet<Text> texPlayerTitle{this, "texPlayerTitle"};
};

/// A title in the list. A tap unfolds it: what it asks for, and the button that puts it on.
class TitleItem : public PooledItem {
public:
    void Awake() override;
    void SetData(const PlayerTitleConfig& shown);
    /// Folds out where it is the opened one.
    void RefreshShowContent(int openedTitle, bool animate);
    void RefreshSelect();
    void Recycle() override;

    std::function<void(int titleId)> onClick, onUse;

    Outlet<SceneObject> imgWon{this, "imgWon"};
    Outlet<SceneObject> imgNotWon{this, "imgNotWon"};
    ItemOutlet<TitlePlate> Plate{this, "Plate"};
    Outlet<Text> texState{this, "texState"};  // the day on which it was won, or how far it is
    Outlet<SceneObject> btnShow{this, "btnShow"};
    Outlet<SceneObject> objRedPoint{this, "objRedPoint"};
    Outlet<SceneObject> objContent{this, "objContent"};
    Outlet<Text> texTitleDesc{this, "texTitleDesc"};
    Outlet<Button> btnUse{this, "btnUse"};
    Outlet<SceneObject> objUseFlg{this, "objUseFlg"};

private:
    const PlayerTitleConfig* title = nullptr;
    Tween heightTween;
};

/// The player's titles, to choose the one that he bears.
class PlayerTitleUI : public EventPopUI {
public:
    void Refresh() override;
    void CloseBefore() override;

    Outlet<ScrollView> TitleScrollView{this, "TitleScrollView"};
    Outlet<Button> btnExit{this, "btnExit"};

protected:
    void RegisterClickEvents() override;

private:
    void OnItemClick(int titleId);
    void OnUseButton(int titleId);

    PooledItems<TitleItem> titleItems;
    int curShowTitleID = 0;  // the unfolded one
};

}  // namespace DrombPuzzle::UI::MainMenu
