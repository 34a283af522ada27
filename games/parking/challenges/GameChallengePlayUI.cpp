#include "games/parking/challenges/GameChallengePlayUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/seasons/ActControl.h"

namespace Proj_Tavik::UI::MainMenu {

GameChallengePlayUI::GameChallengePlayUI()
    : LevelBar({.title = "challengeTitle",
                .steps = "challengeStepText",
                .time = "challengeLimitText",
                .quit = "btn_cancel",
                .stepsChanged = Msg::ChallengeStep,
                .timeChanged = Msg::ChallengeTime}) {}

std::string GameChallengePlayUI::Title() const {
    const LevelControl& levels = LevelControl::I();
    if (const VChallengeLevelConfig* row = levels.GetCurVChallengeConfig()) return row->titlelang.Value();
    const ChallengeLevelConfig* row = levels.GetCurChallengeConfig();
    return LangText("1039", row ? row->id : levels.CurrentID);
}

std::string GameChallengePlayUI::StepsText(int steps) const { return LangText("1034", steps); }

void GameChallengePlayUI::Quit() {
    if (LevelControl::I().GetCurrentGameMode() == Tavik_MineGameModel::VChallengeLevelModel)
        ReportMediator::ReportActivityFail(ActControl::I().ReportName(LevelControl::I().CurrentActivityID),
                                           "EventLevel");
    LevelBar::Quit();
}

}  // namespace Proj_Tavik::UI::MainMenu
