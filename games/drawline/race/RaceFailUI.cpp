#include "games/drawline/race/RaceFailUI.h"

#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/skin/SkinControl.h"

namespace Proj_Quib::UI::MainMenu {

void RaceFailUI::Awake() {
    AddClick(btnOK, &RaceFailUI::OnOkButton);
    const int rank = GetArg<int>(0) == -5 ? 5 : Race::RaceControl::I().GetPlayerRank();
    if (txtRank) txtRank->SetText(ToText(rank));
    if (txt_moneyValue) txt_moneyValue->SetText(ToText(Skin::SkinControl::I().CurMoney()));
}

void RaceFailUI::OnOkButton() {
    ReportControl::Instance().Report_Activity_Fail(Levels().MaxLevel());
    CloseSelf();
}

void RaceFailUI::Dispose() {
    if (const Ref levels = Level::LevelProgress::current) levels->canShowSpecialLevelUI = true;
    BaseUI::Dispose();
}

}  // namespace Proj_Quib::UI::MainMenu
