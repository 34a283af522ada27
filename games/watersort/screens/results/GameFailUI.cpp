#include "games/watersort/screens/results/GameFailUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/festivals/Festivals.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void GameFailUI::Awake() {
    if (Switches().isOpenNewYearActivity && NewYearLevelControl::I().isInModelState)
        AdControl::I().ReportActivityFail(ActivityLevelType::NewYearActivity,
                                          NewYearLevelControl::I().GetLevelReportIndex());
    if (Switches().isOpenValentineActivity && ValentineLevelControl::I().isInModelState)
        AdControl::I().ReportActivityFail(ActivityLevelType::ValentineActivity,
                                          ValentineLevelControl::I().GetLevelReportIndex());
    AdControl::I().ReportActivityFail(ActivityLevelType::OnlineTimeActivity);
}

void GameFailUI::RegisterClickEvents() {
    AddClick(btnExit, &GameFailUI::GoHome);
    AddClick(btnRestart, &GameFailUI::PlayAgain);
}

void GameFailUI::GoHome() {
    AudioCtrl::PlayAudio(SoundId::Click);
    LevelControl::I().ExitModel(true, false);
    AdControl::I().HideBanner();
    CloseSelf();
}

void GameFailUI::PlayAgain() {
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
    LevelMode::Current().ExitModel(false, false);  // not as after a win, which leads home in some modes
    MsgDispatcher::SendMessage(Msg::RefreshEndlessTimeCountShow, {LevelControl::I().curTimeLevelCount, false});
}

}  // namespace DrombPuzzle::UI::MainMenu
