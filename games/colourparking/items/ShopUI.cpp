#include "games/colourparking/items/ShopUI.h"

#include "common/items/ItemConfigMgr.h"
#include "common/items/ItemMsg.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/colourparking/data/GameTypes.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/items/ItemManager.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/UIShowHelper.h"
#include "shell/widgets/LetRest.h"

using namespace CommonGameModule;

namespace Proj_Pelk::UI::MainMenu {

bool BuyProduct(const GameProductConfig& product, ProductBuyType way, std::function<void()> done) {
    const int costItem = way == ProductBuyType::ItemExchange ? ItemManager::GetBuyConsumeItemId(product) : 0;
    ItemManager::GetUserProductData(product);  // the record that the purchase is counted in
    GameProductBase offer(product, ItemManager::GetProductUID(product), 1);
    if (!offer.CheckOrder(1, way, costItem)) return false;
    offer.Buy(
        0,
        [done = std::move(done)](int) {
            if (done) done();
        },
        1, way, costItem);
    return true;
}

std::string PriceText(const GameProductConfig& product) {
    const auto& prices = product.costItemPriceParams;
    return Format("{0} {1}", prices.empty() || prices[0].datas.size() < 2 ? 0 : prices[0].datas[1],
                  LangText("GameUI.Buy"));
}

namespace {

/// By number, as the tables go with the game.
VideoReward ForVideo(const GameProductConfig* product) {
    return {[id = product ? product->id : 0] { return id; },
            [](int id) {
                const GameProductConfig* bought = ItemConfigMgr::Instance().GetGameProductConfig(id);
                if (bought) BuyProduct(*bought, ProductBuyType::Ad);
            }};
}

struct PropOffer {
    ConsumableItemType prop;
    const char *text, *icon;
    int coinProduct, videoProduct;
};
constexpr PropOffer PropOffers[] = {
    {ConsumableItemType::RefreshCar, "ItemInfo_RefreshCar", "Nczr_skill01", 10004, 20004},
    {ConsumableItemType::RemoveCar, "ItemInfo_RemoveCar", "Nczr_skill02", 10005, 20005},
    {ConsumableItemType::SortCar, "ItemInfo_SortPerson", "Nczr_skill03", 10006, 20006}};

}  // namespace

// --- a prop ---

void ItemBuyUI::Awake() {
    propId = GetArg<int>();
    for (const PropOffer& offer : PropOffers) {
        if (static_cast<int>(offer.prop) != propId) continue;
        UIExtension::SetSprite(img_ItemIcon.Get(), offer.icon, "GameUI");
        txt_ItemUseInfo->SetText(LangText(offer.text));
        coinProduct = ItemConfigMgr::Instance().GetGameProductConfig(offer.coinProduct);
        videoProduct = ItemConfigMgr::Instance().GetGameProductConfig(offer.videoProduct);
    }
    if (coinProduct) txt_ItemCost->SetText(PriceText(*coinProduct));
    OnTap(Btn_Close, [this] { CloseSelf(); });
    OnTap(Btn_ItemBuy, [this] { BuyForCoins(); });
    OnVideo(Btn_VideoBuy, ForVideo(videoProduct), [this] { UseProp(); });
}

void ItemBuyUI::BuyForCoins() {
    if (!coinProduct || !BuyProduct(*coinProduct, ProductBuyType::ItemExchange)) {
        UIShowHelper::Show("MainShopUI");
        return;
    }
    TipControl::I().ShowTip(LangText("GameUI.BuySucc"));
    LetRest(Btn_ItemBuy.Object());  // another one may follow, but not by a double tap
}

/// What was bought is used at once.
void ItemBuyUI::UseProp() {
    if (ItemControl::I().GetItemCount(propId) < 1) return CLog::Error("看完广告后没有获得对应道具");
    ItemControl::I().UseItem(propId, 1);
    CloseSelf();
}

// --- coins ---

void MainShopUI::Awake() {
    dailyCoinProduct = ItemManager::DailyCoins();
    coins->SetAmount(ItemControl::I().GoldCount());
    RefreshDailyCoin();
    OnTap(btnClose, [this] { CloseSelf(); });
    OnTap(Btn_FreeBuyDailyCoin, [this] {
        TakeFree();
        LetRest(Btn_ADBuyDailyCoin.Object());  // it has come to the same place
    });
    Btn_ADBuyDailyCoin->AddVideoBtnEvent({this, [this] { coinFlyStart = Btn_ADBuyDailyCoin.Object(); }});
    OnVideo(Btn_ADBuyDailyCoin, ForVideo(dailyCoinProduct));
    Listen(ItemMsg::RefreshStore, [this](const Args&) { RefreshDailyCoin(); });
    Listen(Msg::ItemGet_Coin, [this](const Args& args) {
        coins->SetAmount(ItemControl::I().GoldCount());
        if (const SceneObject* start = std::exchange(coinFlyStart, nullptr).Get())
            FlyItemControl::FlyCurrency(GoldFlyEffect.Get(), start->Position(),
                                        static_cast<int>(args.First<int64_t>()));
    });
}

void MainShopUI::TakeFree() {
    coinFlyStart = Btn_FreeBuyDailyCoin.Object();
    if (!dailyCoinProduct || !BuyProduct(*dailyCoinProduct, ProductBuyType::Free)) coinFlyStart = nullptr;
}

void MainShopUI::RefreshDailyCoin() {
    if (!dailyCoinProduct) return;
    txt_DailyCoinNum->SetText(ToText(dailyCoinProduct->itemCount) + LangText("GameUI.Coin"));
    const ProductBuyType way = ItemManager::NextWayToGet(dailyCoinProduct);
    Show(Btn_FreeBuyDailyCoin, way == ProductBuyType::Free);
    const bool video = way == ProductBuyType::Ad && GameFramework::GlobalData::ActiveVideoBtn();
    Show(Btn_ADBuyDailyCoin, video);
    Show(txt_Tomorrow, way != ProductBuyType::Free && !video);
}

}  // namespace Proj_Pelk::UI::MainMenu
