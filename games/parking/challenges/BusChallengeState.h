#pragma once
#include "games/parking/flow/GameModeStates.h"

namespace Proj_Tavik {

struct PopUIRegisterEvent;

/// A bus must get out in time; the other cars may stay.
class BusChallengeState final : public GameModeStateBase {
public:
    BusChallengeState();
    static std::vector<PopUIRegisterEvent> PopUps();

    std::optional<LevelToPlay> FindLevel() const override;
    void OnCarOnRoad(GameManager& game, PlayerControl& car) override;
    void OnWon(GameManager& game) override;
    UI_Name ShowLost() override { return Show(UI_Name::BossChallengeFailUI); }
    LevelChance Chance() const override;
};

}  // namespace Proj_Tavik
