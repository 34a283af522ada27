#include "games/parking/challenges/BusChallengeState.h"

#include "common/statistics/GameStatistics.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LevelResults.h"
#include "games/parking/street/PlayerControl.h"

namespace Proj_Tavik {

BusChallengeState::BusChallengeState()
    : GameModeStateBase({.mode = Tavik_MineGameModel::BusChallengeModel,
                         .rules = GameMode::BusChallenge,
                         .report = "BusChallenge",
                         .limits = {.steps = LimitRules::None,
                                    .time = LimitRules::All,
                                    .evenClock = true,
                                    .revived = LimitRules::Spared},
                         .screen = "BusLevelUI",
                         .space = "Proj_Tavik.UI.BusMenu",
                         .stepsChanged = nullptr,
                         .timeChanged = Msg::BusTime,
                         .adWithResult = true}) {}

std::vector<PopUIRegisterEvent> BusChallengeState::PopUps() {
    return {{PopUIRegisterType::OnLevelStart, "Proj_Tavik.UI.BusMenu", "BusChallengeUI",
             [] { return Levels().CheckPopBusUI(); }, true}};
}

std::optional<LevelToPlay> BusChallengeState::FindLevel() const {
    const LevelControl& levels = Levels();
    const BusChallengeLevelConfig* row = levels.GetBusChallengeLevelConfig(levels.CurrentID);
    if (!row) return {};
    return LevelToPlay{row->id, row->load_level_id, 0, row->limit_time};
}

LevelChance BusChallengeState::Chance() const { return {Setting().AddEasyHardStep, 10, Setting().AddEasyHardStep, 15}; }

/// Each car out of its way gives it a second.
void BusChallengeState::OnCarOnRoad(GameManager& game, PlayerControl& car) {
    if (game.isPushBus) return;
    if (car.isBus)
        game.isPushBus = true;
    else if (game.limits.Seconds() > 0)
        game.limits.SetSeconds(game.limits.Seconds() + 1);
}

void BusChallengeState::OnWon(GameManager& game) {
    CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::BusWon, 1);
    const BusChallengeLevelConfig* row = Tables().dicBusChallengeLevel.Find(game.levelID);
    LevelResults::PayGold(game, row ? row->reward_coin : 0, "completeBusChallengeLevel");
}

}  // namespace Proj_Tavik
