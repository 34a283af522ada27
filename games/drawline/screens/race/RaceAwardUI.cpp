#include "games/drawline/screens/race/RaceAwardUI.h"

#include "games/drawline/level/LevelControl.h"
#include "games/drawline/skin/SkinControl.h"

namespace Proj_Quib::UI::MainMenu {

void RaceAwardUI::Awake() {
    AddClick(btnGet, &RaceAwardUI::OnCollectButton);
    if (txtRank) txtRank->SetText(ToText(GetArg<int>(0)));
    if (txtcoinNum) txtcoinNum->SetText("+" + ToText(GetArg<int>(1)));
    if (txt_moneyValue) txt_moneyValue->SetText(ToText(Skin::SkinControl::I().CurMoney()));
}

void RaceAwardUI::OpenLater() {
    Level::LevelControl::I().IsCanDraw = false;
    BaseUI::OpenLater();
}

void RaceAwardUI::OnCollectButton() {
    Level::LevelControl::I().IsCanDraw = true;
    CloseSelf();
}

void RaceAwardUI::Dispose() {
    if (auto* levels = Level::LevelControl::TryGet()) levels->canShowSpecialLevelUI = true;
    BaseUI::Dispose();
}

}  // namespace Proj_Quib::UI::MainMenu
