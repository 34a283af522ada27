#include "games/colourparking/screens/LostUI.h"

#include "common/items/ItemConfigMgr.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/InsertControl.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ShopUI.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/ReportMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

namespace Proj_Pelk::UI::MainMenu {

// --- once more ---

void ReliveUI::Awake() {
    constexpr int Relive = 10007;
    reliveProduct = CommonGameModule::ItemConfigMgr::Instance().GetGameProductConfig(Relive);
    if (reliveProduct) txt_BuyReliveCost->SetText(PriceText(*reliveProduct));
    const ParkingControl* spots = ParkingControl::Instance();
    txt_Info->SetText(LangText(spots && spots->HasWatchADParking() ? "ReliveUI.des1" : "ReliveUI.des2"));
    OnTap(Btn_ItemBuyRelive, [this] { BuyRelive(); });
    LetRest(Btn_ItemBuyRelive.Object());  // it comes by itself, where a hurried finger still means cars
    OnVideo(Btn_ADBuyRelive, {}, [this] { ReliveByVideo(); });
    OnTap(btnClose, [this] {
        CloseSelf();
        LevelControl::I().AwaitShowUI(UI_Name::FailUI);
    });
}

/// The item takes effect as it is added.
void ReliveUI::BuyRelive() {
    if (relived || !reliveProduct) return;
    relived = BuyProduct(*reliveProduct, CommonGameModule::ProductBuyType::ItemExchange);
    if (relived)
        CloseSelf();
    else
        UIShowHelper::Show("MainShopUI");
}

void ReliveUI::ReliveByVideo() {
    if (std::exchange(relived, true)) return;
    CloseSelf();
    if (reliveProduct) ItemControl::I().AddItem(reliveProduct->itemId, 1);
}

// --- over ---

void FailUI::Awake() {
    OnTap(btnRestart, [this] { Restart(); });
    OnVideo(btnSkip, {}, [this] { Skip(); });
}

void FailUI::Restart() {
    CloseSelf();
    UIModuleHelp::CloseAllWithUIWindow();
    LevelControl::I().ReplayLevel();
    InsertControl::I().HideBanner();
}

void FailUI::Skip() {
    CloseSelf();
    UIModuleHelp::CloseAllWithUIWindow();
    LevelControl& levels = LevelControl::I();
    ReportMediator::Instance().ReportGameSkip(levels.CurrentID);
    if (GameManager::Instance()->gameMode == GameMode::Normal) {
        levels.NormalLevelComplete();
        levels.mlevelDatamanager->SetCurUnlockingCollection(-1);
        levels.SaveUserData();
    }
    MsgDispatcher::SendMessage(Msg::Complete);
}

}  // namespace Proj_Pelk::UI::MainMenu
