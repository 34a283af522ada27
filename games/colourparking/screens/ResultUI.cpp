#include "games/colourparking/screens/ResultUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/colourparking/controls/UIShowHelper.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ItemManager.h"
#include "games/colourparking/street/GameManager.h"

namespace Proj_Pelk::UI::MainMenu {

void GameCompleteBeforeUI::Awake() { texTitle->SetText(LangText(GetArg<bool>() ? "Result.Won" : "Result.Lost")); }

void VictoryUI::Awake() {
    texCoins->SetText("+" + ToText(GameManager::Instance()->RewardMoney));
    AddClick(btnNext, &VictoryUI::Next);
}

void VictoryUI::Next() {
    ItemControl::I().AddItem(CommonGameModule::ItemConst::ItemId_Gold, GameManager::Instance()->RewardMoney);
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::Complete);
}

void ReliveUI::Awake() {
    Btn_ADBuyRelive->AddVideoPlayCallBack(Bind<&ReliveUI::OnVideoResult>(this));
    AddClick(btnClose, &ReliveUI::GiveUp);
}

void ReliveUI::OnVideoResult(bool watched) {
    if (!watched) return;
    CloseSelf();
    ItemControl::I().AddItem(1007, 1);
}

void ReliveUI::GiveUp() {
    CloseSelf();
    UIShowHelper::ShowUI(UI_Name::FailUI);
}

void FailUI::Awake() { AddClick(btnRestart, &FailUI::Replay); }

void FailUI::Replay() {
    CloseSelf();
    LevelControl::I().ReplayLevel();
}

}  // namespace Proj_Pelk::UI::MainMenu
