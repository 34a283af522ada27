#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/core/pools/PooledRows.h"
#include "games/watersort/services/EventPopUI.h"
#include "games/watersort/skins/HeadSkinUIControl.h"
#include "games/watersort/skins/NewSkinItem.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/FlyCoinAnima.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/NorSliderScrollRect.h"

namespace DrombPuzzle::UI::MainMenu {

/// Portraits and frames to choose from, eight to a page.
class HeadSkinUI : public EventPopUI {
public:
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;
    void RefreshTimeCountShow();

    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<Button> btnHeadSkinLable{this, "btnHeadSkinLable"};
    Outlet<SceneObject> imgHeadSkinSelect{this, "imgHeadSkinSelect"};
    Outlet<Button> btnHeadFrameSkinLable{this, "btnHeadFrameSkinLable"};
    Outlet<SceneObject> imgHeadFrameSkinSelect{this, "imgHeadFrameSkinSelect"};
    Outlet<NorSliderScrollRect> objHead{this, "objHead"};
    Outlet<NorSliderScrollRect> objHeadFrame{this, "objHeadFrame"};
    Outlet<MidLayoutMono> objHeadSelectTab{this, "objHeadSelectTab"};
    Outlet<MidLayoutMono> objHeadFrameSelectTab{this, "objHeadFrameSelectTab"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnRandomUnlock{this, "btnRandomUnlock"};
    Outlet<Text> texNeedCoinNum{this, "texNeedCoinNum"};
    Outlet<SceneObject> objAddAD{this, "objAddAD"};
    Outlet<SceneObject> objAddIconADPare{this, "objAddIconADPare"};
    Outlet<Image> btnAddIconADGray{this, "btnAddIconADGray"};
    Outlet<GameFramework::UIVideoBtn> btnAddIconAD{this, "btnAddIconAD"};
    Outlet<Text> texAddCoinNum{this, "texAddCoinNum"};
    Outlet<Text> texTimeDown{this, "texTimeDown"};
    Outlet<SceneObject> objFlyCoins{this, "objFlyCoins "};
    Outlet<Text> texUnlockTip{this, "texUnlockTip"};
    Outlet<SceneObject> imgCoin{this, "imgCoin"};

protected:
    void RegisterClickEvents() override;

private:
    void ShowSkinType(NewSkinConst::SkinType type);
    void LoadPages(NewSkinConst::SkinType type);
    NorSliderScrollRect& ListOf(NewSkinConst::SkinType type) const;
    static int UsedPage(NewSkinConst::SkinType type);
    void ShowMarks(const MidLayoutMono& marks, int page);
    void RefreshOperaBtns();
    void RefreshCoinShow();
    void RefreshItems();

    GameFramework::ObjectPool::PooledRows heads, frames;
    std::vector<Ref<NewSkinItem>> items;
    FlyCoinAnima coinFly;
};

}  // namespace DrombPuzzle::UI::MainMenu
