#include "games/watersort/screens/results/GameEndPopUI.h"

#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "games/watersort/screens/results/GameRestartUI.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void GameEndPopUI::Awake() { AdControl::I().ReportLevelPause(); }

void GameEndPopUI::Refresh() {
    const bool canBeHelped = LevelMode::Current().HasProps(), hasSticks = LevelControl::I().hasSticks;
    SetText(texTip,
            !canBeHelped ? Mode().NoWayText() : LangText(hasSticks ? "GameEndPopUI_TipStick" : "GameEndPopUI_Tip"));
}

void GameEndPopUI::ShowNoWayTip() {
    CLog::LogByColor(0, 1, 0, 1, "显示无解提示");
    if (LevelScreen* screen = LevelScreen::Shown()) screen->RefreshLvStateTip(true, Mode().NoWayText(), false);
}

void GameEndPopUI::RegisterClickEvents() {
    AddClick(btnExit, &GameEndPopUI::CloseNotice);
    AddClick(btnBack, &GameEndPopUI::CloseNotice);
    AddClick(btnRestart, Clicks([] { UIModule::I().Show<GameRestartUI>(); }));
}

void GameEndPopUI::CloseNotice() {
    AudioCtrl::PlayAudio(SoundId::Click);
    ShowNoWayTip();
    AdControl::I().ReportLevelContinue(true);
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
