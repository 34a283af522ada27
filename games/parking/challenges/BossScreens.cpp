#include "games/parking/challenges/BossScreens.h"

#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/challenges/BossModeState.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/toolkit/Roulette.h"

namespace Proj_Tavik::UI::MainMenu {

// --- the offer ---

void BossChalengeUI::OpenLater() {
    ParkingScreen::OpenLater();
    StreetSound::Play(StreetSound::Unlocked);
    CLog::Log("OpenBossChalengeUI:");
    const LevelControl& levels = LevelControl::I();
    const HardLevelConfig* row = levels.GetEasyHardLevelConfig(BossModeState::LoopOf(levels.CurrentID));
    SetText(Txt_Gold, Format("+{0}", row ? row->reward_coin : 0));
    const ActControl& seasons = ActControl::I();
    const int winterItems = Roulette::Highest(seasons.ChristmasItemNum);
    Show(Img_ChristmasItem, seasons.isDuringChristmasAct && winterItems > 0);
    SetText(Txt_ChristmasNum, LangText("TAVIK.CActivityUI.UpItem", winterItems));
    OnTap(Btn_Play, [this] { Play(); });
    OnTap(Btn_No, [this] {
        LevelControl::I().AnswerBoss();
        LevelControl::I().CurrentID = LevelControl::I().GetlevelID();
        CloseSelf();
    });
}

void BossChalengeUI::Play() {
    LevelControl::I().AnswerBoss();
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::BossChallengeLevelModel});
    LevelControl::I().StartLevel();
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
    LevelControl& levels = LevelControl::I();
    return levels.IsOpenBusLevel && levels.Bus().busChallengeID >= 3 && !levels.Bus().isNeedGuide;
}

std::string BossLevelUI::Title() const { return LangText("TAVIK.BossLevelUI.BossLevel", User().userData.showBossId); }

}  // namespace Proj_Tavik::UI::MainMenu
