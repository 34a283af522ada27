#pragma once
#include "games/parking/flow/GameModeStates.h"

namespace Proj_Tavik {

/// The level of a seasonal activity; it brings a look.
class ActivityModeState final : public GameModeStateBase {
public:
    ActivityModeState()
        : GameModeStateBase({.mode = Tavik_MineGameModel::VChallengeLevelModel,
                             .rules = GameMode::VChallenge,
                             .report = "EventLevelMode",
                             .limits = {.steps = LimitRules::All, .time = LimitRules::All},
                             .clockSparesLast = true,
                             .usesUpTrial = false}) {}

    std::optional<LevelToPlay> FindLevel() const override;
    int FileNumber(int level) const override { return level - 1; }
    std::string Title() const override;
    void OnWon(GameManager& game) override;
    void OnLost(GameManager& game) override;
    std::string LossDetail() const override;
    UI_Name ShowWon() override;
    void Quit() override;
};

}  // namespace Proj_Tavik
