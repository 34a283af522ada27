#include "games/watersort/endless/EndlessRestartPopUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void EndlessRestartPopUI::Awake() { AdControl::I().ReportLevelPause(); }

void EndlessRestartPopUI::Refresh() {
    const int left = Endless().CurRestartTimes();
    SetText(texTimeTip, Format(LangConfigHelper::EndlessRestartUI_DescT(), left));
    if (!btnRestart) return;
    UIExtension::SetGray(btnRestart.Object(), left < 1);
    btnRestart->SetInteractable(left > 0);
}

void EndlessRestartPopUI::RegisterClickEvents() {
    AddClick(btnBackGame, &EndlessRestartPopUI::Back);
    AddClick(btnClose, &EndlessRestartPopUI::Back);
    AddClick(btnRestart, &EndlessRestartPopUI::Restart);
}

void EndlessRestartPopUI::Back() {
    AudioCtrl::PlayAudio(SoundId::Click);
    AdControl::I().ReportLevelContinue(true);
    CloseSelf();
}

void EndlessRestartPopUI::Restart() {
    AudioCtrl::PlayAudio(SoundId::Click);
    // An ad may come first: who ends the app there, or asks once more, hasn't used it.
    const auto count = [] {
        EndlessLevelFactory& endless = Endless();
        endless.SetCurRestartTimes(endless.CurRestartTimes() - 1);
    };
    MainFunUICtrl::Instance().RestartLevel(count, true);
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
