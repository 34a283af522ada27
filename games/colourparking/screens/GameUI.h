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
    /// The template's kind `PropButton` has its parts, with the id in their names.
    struct Prop {
        Prop(GameUI* screen, ConsumableItemType kind, const std::string& id)
            : kind(kind),
              use{screen, "Btn_" + id},
              grey{screen, "Btn_No" + id},
              add{screen, "img_Add" + id + "Item"},
              badge{screen, "Img_" + id + "ItemNumBg"},
              count{screen, "txt_" + id + "ItemNum"} {}
        const ConsumableItemType kind;
        Outlet<Button> use, grey;
        Outlet<SceneObject> add, badge;  // one of them: the player has none, or so many
        Outlet<Text> count;
    };
    void BindProps();
    void UseProp(ConsumableItemType prop);
    void TellWhyNot();
    void UpdatePropButtons();

    void Open(const char* window, const Args& args = {});
    void SlideIn();
    void SetInitState(bool lobby);
    void ShowCollectionProgress();
    void UpdateCollectionProgress();
    void RefreshCoins();
    void RefreshRedDots();
    void RefreshLuckyBagTimer();

    Ref<BaseUI> opened;  // from here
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

    std::array<Prop, 3> props{{{this, ConsumableItemType::RefreshCar, "Refresh"},
                               {this, ConsumableItemType::RemoveCar, "Remove"},
                               {this, ConsumableItemType::SortCar, "Sort"}}};
};

}  // namespace Proj_Pelk::UI::MainMenu
