#include "games/drawline/screens/RaceOpenUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/race/RaceControl.h"

namespace Proj_Quib::UI::MainMenu {

void RaceOpenUI::Awake() {
    AddClick(btnGo, &RaceOpenUI::OnGoButton);
    AddClick(btnClose, &RaceOpenUI::OnCloseButton);
}

void RaceOpenUI::OpenLater() {
    BaseUI::OpenLater();
    Race::RaceControl::I().Offer();
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    if (txttime) txttime->SetText(ToText(setting.RaceDuration) + "h");
    if (txtExplain)
        txtExplain->SetText(GameFramework::LangModule::I().GetFormat("RaceOpenUI.Explain", setting.raceLevelInterval));
}

void RaceOpenUI::OnGoButton() {
    CloseSelf();
    Level::LevelControl::I().Relax_Start();
    Race::RaceControl::I().Start();
}

void RaceOpenUI::OnCloseButton() {
    CloseSelf();
    Level::LevelControl::I().Relax_Start();
}

}  // namespace Proj_Quib::UI::MainMenu
