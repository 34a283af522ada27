#pragma once
#include "common/items/GameProductBase.h"
#include "games/colourparking/toolkit/CoinFlight.h"
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// Buys one of a product in the given way. False, and nothing happens, when the player can't.
bool BuyProduct(const CommonGameModule::GameProductConfig& product, CommonGameModule::ProductBuyType way,
                std::function<void()> done = {});
/// "120 coins" for a product that is paid with them.
std::string PriceText(const CommonGameModule::GameProductConfig& product);

/// Offers a prop that the player lacks: for coins, or for a video, and then it is used at once. Argument: the item's
/// id.
class ItemBuyUI : public Screen {
public:
    ItemBuyUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;

private:
    void BuyForCoins();
    void UseProp();
    int propId = 0;
    const CommonGameModule::GameProductConfig *coinProduct = nullptr, *videoProduct = nullptr;

    Outlet<UIVideoBtn> Btn_VideoBuy{this, "Btn_VideoBuy"};
    Outlet<Button> Btn_ItemBuy{this, "Btn_ItemBuy"}, Btn_Close{this, "Btn_Close"};
    Outlet<Image> img_ItemIcon{this, "img_ItemIcon"};
    Outlet<Text> txt_ItemUseInfo{this, "txt_ItemUseInfo"}, txt_ItemCost{this, "txt_ItemCost"};
};

/// The coins of the day: free once, then for videos.
class MainShopUI : public Screen {
public:
    MainShopUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;

private:
    void RefreshDailyCoin();
    void TakeFree();
    const CommonGameModule::GameProductConfig* dailyCoinProduct = nullptr;
    Ref<const SceneObject> coinFlyStart;  // the button that earned the coins

    Outlet<Button> btnClose{this, "btnClose"}, Btn_FreeBuyDailyCoin{this, "Btn_FreeBuyDailyCoin"};
    Outlet<UIVideoBtn> Btn_ADBuyDailyCoin{this, "Btn_ADBuyDailyCoin"};
    Outlet<Text> txt_DailyCoinNum{this, "txt_DailyCoinNum"}, txt_Tomorrow{this, "txt_Tomorrow"};
    Outlet<CoinsDisplay> coins{this, "CoinsDisplay"};
    Outlet<SpendCurrencyDisplay> GoldFlyEffect{this, "GoldFlyEffect"};
};

}  // namespace Proj_Pelk::UI::MainMenu
