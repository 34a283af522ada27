#pragma once
#include "engine/anim/ClipPlayer.h"
#include "framework/components/VideoReward.h"
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// A skin in the list: grey and with a lock until it is the player's, framed while it is worn.
class SkinCell : public BaseItem {
public:
    void Awake() override;
    void SetData(int skinId);
    void RefreshItemUI();
    void Closeimg_brige(bool on);
    int SkinId() const { return skinId; }

protected:
    /// "car" or "gas", which its parts are named after.
    explicit SkinCell(const std::string& kind)
        : grey(this, "img_" + kind + "_grey"), owned(this, "img_" + kind), redPoint(this, "img_" + kind + "RedPoint") {}

private:
    void OnItemClick();
    Outlet<Image> grey, owned;
    Outlet<SceneObject> redPoint;
    Outlet<SceneObject> img_lock{this, "img_lock"};  // its parent goes with it
    Outlet<SceneObject> img_brige{this, "img_brige"};
    int skinId = 0;
};
class CarSkinItem : public SkinCell {
public:
    CarSkinItem() : SkinCell("car") {}
};
class GasSkinItem : public SkinCell {
public:
    GasSkinItem() : SkinCell("gas") {}
};

/// Cars and their trails, beside the car itself. Coins buy one that the player doesn't have: which, a lottery decides.
class CarSkinUI : public OverLevelUI {
public:
    void Awake() override;
    void OpenLater() override;
    void Refresh() override;

    Outlet<Button> btn_back{this, "btn_back"};
    Outlet<Toggle> tog_skin{this, "tog_skin"};
    Outlet<Toggle> tog_weiqi{this, "tog_weiqi"};
    Outlet<SceneObject> Content_Gas{this, "Content_Gas"};
    Outlet<SceneObject> GasSkinItem{this, "GasSkinItem"};
    Outlet<ScrollView> Scroll_Gas{this, "Scroll_Gas"};
    Outlet<ScrollView> Scroll_Car{this, "Scroll_Car"};
    Outlet<SceneObject> Content_Car{this, "Content_Car"};
    Outlet<SceneObject> img_carIcon{this, "img_carIcon"};  // marks the open page
    Outlet<SceneObject> img_ggasIcon{this, "img_ggasIcon"};
    Outlet<Button> btn_buy{this, "btn_buy"};
    Outlet<GameFramework::UIVideoBtn> btn_addmoney{this, "btn_addmoney"};
    Outlet<Text> txt_money{this, "txt_money"};
    Outlet<SceneObject> CarSkinItem{this, "CarSkinItem"};
    Outlet<Text> txt_moneyV{this, "txt_moneyV"};
    Outlet<SceneObject> btn_buyPar{this, "btn_buyPar"};

private:
    void OpenTab(int tab);
    std::vector<int> Locked() const;
    void RefreshBuyButton();
    void SetBuyLook(bool grey);
    void RefreshSkinItem();
    void OnBuyButton();
    Routine Lottery();
    void Light(int skin);
    void GlideTo(int skin);
    void OnBackButton();
    void AfterExit();

    std::vector<SkinCell*> cells;
    int curTab = 1;  // 1 cars, 2 trails
    int lastLitSkinId = 0;
    bool canExit = true;
};

}  // namespace Proj_Quib::UI::MainMenu
