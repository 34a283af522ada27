#include "games/parking/challenges/GameChallengePlayUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"

namespace Proj_Tavik::UI::MainMenu {

GameChallengePlayUI::GameChallengePlayUI()
    : LevelBar({.title = "challengeTitle",
                .steps = "challengeStepText",
                .time = "challengeLimitText",
                .quit = "btn_cancel",
                .stepsChanged = Msg::ChallengeStep,
                .timeChanged = Msg::ChallengeTime}) {}

std::string GameChallengePlayUI::Title() const { return Levels().Mode().Title(); }
std::string GameChallengePlayUI::StepsText(int steps) const { return LangText("1034", steps); }

}  // namespace Proj_Tavik::UI::MainMenu
