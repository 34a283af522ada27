#include "games/drawline/screens/SpecialLevelUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/screens/RaceOpenUI.h"

namespace Proj_Quib::UI::MainMenu {

void SpecialLevelUI::Awake() {
    AddClick(btnPlay, &SpecialLevelUI::OnPlaySpecialLevel);
    AddClick(btnNoPlay, &SpecialLevelUI::OnSkipSpecialLevel);
}

void SpecialLevelUI::Refresh() {
    SetText(txtCoinNUm, "+" + ToText(ConfigMgr::Instance().settingConfig.CoinNumSpecial));
}

void SpecialLevelUI::OnPlaySpecialLevel() {
    CloseSelf();
    Levels().curlevelisSpecial = true;
    MsgDispatcher::SendMessage(Msg::GameUISpecialLevel, {true});
    MsgDispatcher::SendMessage(Msg::HideBgmapSlid, {false});
    MsgDispatcher::SendMessage(Msg::HideDrawXing);
    Level::LevelControl::I().Relax_Start();
}

/// An invitation to a race starts the level itself when it is closed.
void SpecialLevelUI::OnSkipSpecialLevel() {
    CloseSelf();
    if (Race::RaceControl::I().CanShowRaceUI())
        UIModule::I().Show<RaceOpenUI>();
    else
        Level::LevelControl::I().Relax_Start();
}

}  // namespace Proj_Quib::UI::MainMenu
