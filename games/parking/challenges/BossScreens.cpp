#include "games/parking/challenges/BossScreens.h"

#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/challenges/BossModeState.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/toolkit/Roulette.h"

namespace Proj_Tavik::UI::MainMenu {

// --- the offer ---

void BossChalengeUI::OpenLater() {
    ParkingScreen::OpenLater();
    StreetSound::Play(StreetSound::Unlocked);
    CLog::Log("OpenBossChalengeUI:");
    const LevelControl& levels = Levels();
    const HardLevelConfig* row = levels.GetEasyHardLevelConfig(BossModeState::LoopOf(levels.CurrentID));
    SetText(Txt_Gold, Format("+{0}", row ? row->reward_coin : 0));
    const ActControl& seasons = ActControl::I();
    const int winterItems = Roulette::Highest(seasons.ChristmasItemNum);
    Show(Img_ChristmasItem, seasons.isDuringChristmasAct && winterItems > 0);
    SetText(Txt_ChristmasNum, LangText("TAVIK.CActivityUI.UpItem", winterItems));
    OnTap(Btn_Play, [this] { Play(); });
    OnTap(Btn_No, [this] {
        Levels().AnswerBoss();
        Levels().CurrentID = Levels().GetlevelID();
        CloseSelf();
    });
}

void BossChalengeUI::Play() {
    Levels().AnswerBoss();
    CloseSelf();
    ReportMediator::BreakPauseState();
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::BossChallengeLevelModel});
    Levels().StartLevel();
}

// --- the bar ---

BossLevelUI::BossLevelUI()
    : UfoBar({.title = "Txt_BossLevel",
              .steps = "Txt_RemainStep",
              .time = "Txt_RemainTimes",
              .quit = "CloseBtn",
              .stepsChanged = Msg::BossStep,
              .timeChanged = Msg::BossTime}) {}

bool BossLevelUI::HasUfos() const {
    LevelControl& levels = Levels();
    return levels.IsOpenBusLevel && levels.Bus().busChallengeID >= 3 && !levels.Bus().isNeedGuide;
}

std::string BossLevelUI::Title() const { return LangText("TAVIK.BossLevelUI.BossLevel", User().userData.showBossId); }

}  // namespace Proj_Tavik::UI::MainMenu
