#include "games/packing/screens/RestartUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/screens/MainUI.h"

namespace Proj_Sarn::UI::MainMenu {

void RestartUI::Awake() {
    SetRestartView(true);
    for (const auto* button : {&btnClose, &btnContinue, &btnResetContinue}) OnTap(*button, [this] { CloseSelf(); });
    OnTap(btnRestart, [this] { Again(); });
}

void RestartUI::SetRestartView(bool ask) {
    Restart->SetActive(ask);
    Reset->SetActive(!ask);
    textTitle->SetText(LangModule::I().Get(ask ? "SARN_RestartUI_Restart" : "SARN_RestartUI_SuccessfulReset"));
}

void RestartUI::Again() {
    LevelControl::I().ReStartLevel();
    if (auto* hud = UIModule::I().GetUI<MainUI>()) {
        hud->SetUIHide();
        hud->ResetGuideState();
    }
    SetRestartView(false);
}

}  // namespace Proj_Sarn::UI::MainMenu
