#pragma once
#include "games/parking/flow/GameModeStates.h"

namespace Proj_Tavik {

/// Levels from a list beside the road, in two grades: the easier one has no time limit.
class ChallengeModeState : public GameModeStateBase {
public:
    ChallengeModeState()
        : ChallengeModeState({.mode = Tavik_MineGameModel::ChallengeLevelModel,
                              .rules = GameMode::ChallengeNormal,
                              .report = "ChallengeLevelMode",
                              .limits = {.steps = LimitRules::All, .time = LimitRules::None},
                              .outlastsCity = true},
                             false) {}

    int GetLoopLevelID(int id) const override;
    std::optional<LevelToPlay> FindLevel() const override;
    int FileNumber(int level) const override { return level - 1; }
    void OnWon(GameManager& game) override;
    void OnLost(GameManager& game) override;

protected:
    ChallengeModeState(const ModeFacts& facts, bool hard) : GameModeStateBase(facts), hard(hard) {}

private:
    const bool hard;
};

class HardChallengeModeState final : public ChallengeModeState {
public:
    HardChallengeModeState()
        : ChallengeModeState({.mode = Tavik_MineGameModel::ChallengeHardLevelModel,
                              .rules = GameMode::ChallengeHard,
                              .report = "ChallengeHardLevelMode",
                              .limits = {.steps = LimitRules::All, .time = LimitRules::All},
                              .clockSparesLast = true,
                              .outlastsCity = true},
                             true) {}
};

}  // namespace Proj_Tavik
