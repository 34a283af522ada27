#include "games/colourparking/screens/LostUI.h"

#include "common/items/ItemConfigMgr.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/InsertControl.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ShopUI.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

namespace Proj_Pelk::UI::MainMenu {

namespace {

/// Whichever of the two is there. False while the level isn't lost.
bool CloseLost() {
    BaseUI* offer = UIShowHelper::GetUI(UI_Name::ReliveUI);
    BaseUI* window = offer ? offer : UIShowHelper::GetUI(UI_Name::FailUI);
    if (window) window->CloseSelf();
    return window;
}

/// Also for whoever has closed the offer meanwhile, until he begins anew.
void PlayOn(int item) {
    if (CloseLost()) ItemControl::I().AddItem(item, 1);
}

/// Though he may have begun it anew meanwhile; not if he has won it.
void Skip(int level) {
    LevelControl& levels = LevelControl::I();
    if (levels.GetlevelID() != level) return;
    CloseLost();
    UIModuleHelp::CloseAllWithUIWindow();
    ReportMediator::Instance().ReportGameSkip(levels.CurrentID);
    levels.NormalLevelComplete();
    levels.mlevelDatamanager->SetCurUnlockingCollection(-1);
    levels.SaveUserData();
    MsgDispatcher::SendMessage(Msg::Complete);
}

}  // namespace

// --- once more ---

void ReliveUI::Awake() {
    constexpr int Relive = 10007;
    reliveProduct = CommonGameModule::ItemConfigMgr::Instance().GetGameProductConfig(Relive);
    if (reliveProduct) txt_BuyReliveCost->SetText(PriceText(*reliveProduct));
    const ParkingControl* spots = ParkingControl::Instance();
    txt_Info->SetText(LangText(spots && spots->HasWatchADParking() ? "ReliveUI.des1" : "ReliveUI.des2"));
    OnTap(Btn_ItemBuyRelive, [this] { BuyRelive(); });
    LetRest(Btn_ItemBuyRelive.Object());  // it comes by itself, where a hurried finger still means cars
    if (reliveProduct) OnVideo(Btn_ADBuyRelive, {[this] { return reliveProduct->itemId; }, &PlayOn});
    OnTap(btnClose, [this] {
        CloseSelf();
        LevelControl::I().AwaitShowUI(UI_Name::FailUI);
    });
}

/// The item takes effect as it is added.
void ReliveUI::BuyRelive() {
    if (!Stands(this) || !reliveProduct) return;
    if (BuyProduct(*reliveProduct, CommonGameModule::ProductBuyType::ItemExchange))
        CloseSelf();
    else
        UIShowHelper::Show("MainShopUI");
}

// --- over ---

void FailUI::Awake() {
    OnTap(btnRestart, [this] { Restart(); });
    OnVideo(btnSkip, {[] { return LevelControl::I().GetlevelID(); }, &Skip});
}

void FailUI::Restart() {
    CloseSelf();
    UIModuleHelp::CloseAllWithUIWindow();
    LevelControl::I().ReplayLevel();
    InsertControl::I().HideBanner();
}

}  // namespace Proj_Pelk::UI::MainMenu
