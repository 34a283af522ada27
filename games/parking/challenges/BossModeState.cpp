#include "games/parking/challenges/BossModeState.h"

#include "common/statistics/GameStatistics.h"
#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LevelResults.h"

namespace Proj_Tavik {

BossModeState::BossModeState()
    : GameModeStateBase(
          {.mode = Tavik_MineGameModel::BossChallengeLevelModel,
           .rules = GameMode::BossChallenge,
           .report = "BossChallenge",
           .limits = {.steps = LimitRules::OverZero, .time = LimitRules::OverZero, .revived = LimitRules::Spared},
           .screen = "BossLevelUI",
           .stepsChanged = Msg::BossStep,
           .timeChanged = Msg::BossTime,
           .adWithResult = true}) {}

std::vector<PopUIRegisterEvent> BossModeState::PopUps() {
    return {{PopUIRegisterType::OnLevelStart, UIModuleHelp::MainMenu, "BossChalengeUI",
             [] { return Levels().CheckPopBossUI(); }}};
}

int BossModeState::LoopOf(int id) {
    const int rows = int(Tables().dicHardLevel.Count()), looped = LevelLoop::Boss(id, rows);
    CLog::LogByColor(1, 0, 0, 1,
                     Format("GetLoopEasyHardLevelID,curId:{0},loopID:{1},maxLoopLevel:{2}", id, looped, rows));
    return looped;
}

std::optional<LevelToPlay> BossModeState::FindLevel() const {
    const LevelControl& levels = Levels();
    const HardLevelConfig* row = levels.GetEasyHardLevelConfig(GetLoopLevelID(levels.CurrentID));
    if (!row) return {};
    CLog::Log(Format("bossid:{0}", row->loadLevelID));
    constexpr int withPeople = 100;  // so much further on lies the same board with somebody to lift off it
    const int file = row->loadLevelID + (levels.IsOpenBusLevel ? withPeople : 0);
    return LevelToPlay{row->id, file, row->limit_step, row->limit_time};
}

Vec3 BossModeState::CameraAngles(int level) const {
    return level >= FirstBossLevel ? Vec3(64.8f, 0, 0) : GameModeStateBase::CameraAngles(level);
}

void BossModeState::OnWon(GameManager& game) {
    CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::BossWon, 1);
    const HardLevelConfig* row = Levels().GetEasyHardLevelConfig(game.levelID);
    LevelResults::PayGold(game, row ? row->reward_coin : 0, "completeBossChallengeLevel");
    LevelResults::Celebrate(game);
}

LevelChance BossModeState::Chance() const {
    const int steps = Setting().AddEasyHardStep, seconds = Setting().AddEasyHardTime;
    return {steps, seconds, steps, seconds};
}

}  // namespace Proj_Tavik
