#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"
#include "games/drawline/data/ConfigRows.h"

namespace Proj_Quib::UI::MainMenu {

/// The tab of a page: a type of skins.
class PageItem : public BaseItem {
public:
    void Awake() override;
    void Refresh() override;

    Outlet<Image> pageIcon{this, "pageIcon"};
    int type = 0, chooseType = 0;
    std::function<void(PageItem*)> onClick;
};

/// A skin with its price, or what puts it on.
class SkinItem : public BaseItem {
public:
    void Awake() override;
    void Refresh() override;
    void RefreshLockButton();

    Outlet<Button> btnLock{this, "btnLock"};
    Outlet<Image> imgSkinIcon{this, "imgSkinIcon"};
    Outlet<Image> imgUseFlag{this, "imgUseFlag"};
    Outlet<SceneObject> imgAreUnlocked{this, "imgAreUnlocked"};
    Outlet<Text> unlockCost{this, "unlockCost"};
    Outlet<SceneObject> imgUsing{this, "imgUsing"};
    SkinConfig config;

private:
    void UnlockSkin();
    void UseSkin();
};

/// All skins in pages, for the coins among the items.
class SkinUI : public BaseUI {
public:
    SkinUI() : BaseUI(EUINode::UIAlert) {}
    void Awake() override;

    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<SceneObject> PageItem{this, "PageItem"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> pageLayout{this, "pageLayout"};
    Outlet<SceneObject> skinContent{this, "skinContent"};
    Outlet<SceneObject> SkinItem{this, "SkinItem"};
    Outlet<GameFramework::UIVideoBtn> btnWatchAD{this, "btnWatchAD"};
    Outlet<Text> txtADReward{this, "txtADReward"};

private:
    void OnPageClick(const MainMenu::PageItem* tab);
    void ShowPage();
    void RefreshSkinItems();
    void RefreshCoins();
    std::vector<MainMenu::PageItem*> pages;
    std::vector<MainMenu::SkinItem*> skinItems;
    int curType = 0;
};

}  // namespace Proj_Quib::UI::MainMenu
