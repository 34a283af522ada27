#pragma once
#include "games/colourparking/data/GameTypes.h"
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// Lies over the board. Until the first move it offers the shop, the skins, the lucky bag and the collection; they
/// slide away then. The props stay.
class GameUI : public Screen {
public:
    void Awake() override;
    /// A board begins.
    void Refresh() override;
    /// The player begins the level anew. One that is forced doesn't wait for a prop.
    void Restart_Click(bool force);
    /// 0: all props.
    void RefreshConsumableItemShow(int itemId);

private:
    struct Prop {
        ConsumableItemType kind;
        Button *use, *grey;
        SceneObject *add, *badge;
        Text* count;
    };
    std::array<Prop, 3> Props() const;
    void BindProps();
    void UseProp(ConsumableItemType prop);
    void TellWhyNot();
    void UpdatePropButtons();

    void SlideIn();
    void SetInitState(bool lobby);
    void ShowCollectionProgress();
    void UpdateCollectionProgress();
    void RefreshCoins();
    void RefreshRedDots();
    void RefreshLuckyBagTimer();

    bool hasStart = false;

    Outlet<SceneObject> objTop{this, "objTop"};
    Outlet<Text> txtLevel{this, "txtLevel"}, txt_Coin{this, "txt_Coin"};
    Outlet<Button> btnSetting{this, "btnSetting"}, btnPause{this, "btnPause"};
    Outlet<Button> img_Add{this, "img_Add"};  // more coins

    // the sides
    Outlet<SceneObject> objLeft{this, "objLeft"}, objRight{this, "objRight"};
    Outlet<Button> Btn_Shop{this, "Btn_Shop"}, Btn_SkinMall{this, "Btn_SkinMall"};
    Outlet<Button> Btn_Collection{this, "Btn_Collection"}, Btn_LuckyBag{this, "Btn_LuckyBag"};
    Outlet<Image> shop_Rp{this, "shop_Rp"}, skin_Rp{this, "skin_Rp"}, LuckyBag_Rp{this, "LuckyBag_Rp"};
    Outlet<Text> txt_LuckyBagTimer{this, "txt_LuckyBagTimer"};
    Outlet<SceneObject> CollectionProgressGo{this, "CollectionProgressGo"};
    Outlet<Text> collectionProgress{this, "collectionProgress"};
    Outlet<Image> collectionIcon{this, "collectionIcon"};

    // the props
    Outlet<Button> Btn_Refresh{this, "Btn_Refresh"}, Btn_NoRefresh{this, "Btn_NoRefresh"};
    Outlet<Button> Btn_Remove{this, "Btn_Remove"}, Btn_NoRemove{this, "Btn_NoRemove"};
    Outlet<Button> Btn_Sort{this, "Btn_Sort"}, Btn_NoSort{this, "Btn_NoSort"};
    Outlet<SceneObject> img_AddRefreshItem{this, "img_AddRefreshItem"}, img_AddRemoveItem{this, "img_AddRemoveItem"},
        img_AddSortItem{this, "img_AddSortItem"};
    Outlet<SceneObject> Img_RefreshItemNumBg{this, "Img_RefreshItemNumBg"},
        Img_RemoveItemNumBg{this, "Img_RemoveItemNumBg"}, Img_SortItemNumBg{this, "Img_SortItemNumBg"};
    Outlet<Text> txt_RefreshItemNum{this, "txt_RefreshItemNum"}, txt_RemoveItemNum{this, "txt_RemoveItemNum"},
        txt_SortItemNum{this, "txt_SortItemNum"};
};

}  // namespace Proj_Pelk::UI::MainMenu
