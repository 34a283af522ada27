#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/core/pools/PooledRows.h"
#include "framework/ui/UI.h"
#include "games/watersort/skins/FoodShelf.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/TabbedPages.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/FlyCoinAnima.h"
#include "shell/widgets/MidLayoutMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// The shop of skins: pages of tubes, effects, backgrounds, foods and portraits. Opened with the place of the home
/// screen that it fills and that screen's carousel, or by itself, with the player's background behind it.
class NewSkinUI : public BaseUI {
public:
    NewSkinUI() : BaseUI(EUINode::UIStory) {}
    void Awake() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    void RefreshOperaBtns(SkinUIPageType page);
    void RefreshTimeCountShow();
    void RefreshCoinShow();
    /// A food waits to be looked at.
    void RrfreshFoodRedPointShow();

    Outlet<NorSliderHorMono> skinContent{this, "skinContent"};
    Outlet<MidLayoutMono> objLabelBtns{this, "objLabelBtns"};
    Outlet<Button> btnCupSkinLable{this, "btnCupSkinLable"};
    Outlet<Button> btnComEffectSkinLable{this, "btnComEffectSkinLable"};
    Outlet<Button> btnBgSkinLable{this, "btnBgSkinLable"};
    Outlet<Button> btnFoodLable{this, "btnFoodLable"};
    Outlet<SceneObject> FoodLableRedPoint{this, "FoodLableRedPoint"};
    Outlet<Button> btnFrameLable{this, "btnFrameLable"};
    Outlet<SceneObject> CupSkinScrollView{this, "CupSkinScrollView"};
    Outlet<SceneObject> ComEffectSkinScrollView{this, "ComEffectSkinScrollView"};
    Outlet<SceneObject> BgSkinScrollView{this, "BgSkinScrollView"};
    Outlet<SceneObject> FoodScrollView{this, "FoodScrollView"};
    Outlet<SceneObject> HeadSkinScrollView{this, "HeadSkinScrollView"};
    Outlet<GridLayout_M> CupCotent{this, "CupCotent"};
    Outlet<GridLayout_M> ComEffectContent{this, "ComEffectContent"};
    Outlet<GridLayout_M> BgContent{this, "BgContent"};
    Outlet<GridLayout_M> FoodContent{this, "FoodContent"};
    Outlet<GridLayout_M> HeadContent{this, "HeadContent"};
    Outlet<GridLayout_M> HeadFrameContent{this, "HeadFrameContent"};  // below the portraits
    Outlet<SceneObject> objHeadScrollContent{this, "objHeadScrollContent"};
    Outlet<Button> btnRandomUnlock{this, "btnRandomUnlock"};
    Outlet<Text> texNeedCoinNum{this, "texNeedCoinNum"};
    Outlet<Text> texTip{this, "texTip"};
    Outlet<SceneObject> objAddAD{this, "objAddAD"};
    Outlet<SceneObject> objAddIconADPare{this, "objAddIconADPare"};
    Outlet<GameFramework::UIVideoBtn> btnAddIconAD{this, "btnAddIconAD"};
    Outlet<Text> texAddCoinNum{this, "texAddCoinNum"};
    Outlet<Image> btnAddIconADGray{this, "btnAddIconADGray"};
    Outlet<Text> texTimeDown{this, "texTimeDown"};
    Outlet<SceneObject> objFlyCoins{this, "objFlyCoins "};
    Outlet<SceneObject> Chosen{this, "Chosen"};  // the frame that looks for a surprise
    Outlet<SceneObject> objCoin{this, "objCoin"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<RawImage> imgBg{this, "imgBg"};

private:
    using Page = TabbedPages<SkinUIPageType>::Page;
    void StartPages();
    std::vector<Page> Pages() const;
    void LoadPage(SkinUIPageType type);
    void LoadSkins(NewSkinConst::SkinType kind, GridLayout_M* grid, std::function<void()> done = {});
    void PlaceFrames();
    void RefreshItems();
    void RefreshBgSkin();
    void OnGotoAddCoin(const Args& args);
    void BuySurprise();
    Routine ShowSurprise(const NewSkinConfig* skin);
    void PutFrame(NewSkinItem* card);

    TabbedPages<SkinUIPageType> pages;
    std::set<SkinUIPageType> loadedPages;
    std::map<NewSkinConst::SkinType, GameFramework::ObjectPool::PooledRows> rows;
    std::vector<Ref<NewSkinItem>> items;
    FoodShelf foods;
    bool isChoosing = false, isHurried = false;  // a surprise is on its way
    FlyCoinAnima flyCoinAnima;
};

}  // namespace DrombPuzzle::UI::MainMenu
