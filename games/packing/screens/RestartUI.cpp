#include "games/packing/screens/RestartUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/level/LevelControl.h"
#include "games/packing/screens/MainUI.h"

namespace Proj_Sarn::UI::MainMenu {

void RestartUI::Awake() {
    SetRestartView(true);
    for (const auto* button : {&btnClose, &btnContinue, &btnResetContinue})
        AddClick(*button, [this] {
            AudioHelp::PlayClickAudio();
            CloseSelf();
        });
    AddClick(btnRestart, &RestartUI::Again);
}

void RestartUI::SetRestartView(bool ask) {
    Restart->SetActive(ask);
    Reset->SetActive(!ask);
    textTitle->SetText(LangModule::I().Get(ask ? "SARN_RestartUI_Restart" : "SARN_RestartUI_SuccessfulReset"));
}

void RestartUI::Again() {
    AudioHelp::PlayClickAudio();
    LevelControl::I().ReStartLevel();
    if (auto* hud = UIModule::I().GetUI<MainUI>()) {
        hud->SetUIHide();
        hud->ResetGuideState();
    }
    SetRestartView(false);
}

}  // namespace Proj_Sarn::UI::MainMenu
