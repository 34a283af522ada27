#pragma once
#include "games/parking/flow/GameModeStates.h"

namespace Proj_Tavik {

struct PopUIRegisterEvent;

/// A large board, offered now and then on the road.
class BossModeState final : public GameModeStateBase {
public:
    BossModeState();
    static std::vector<PopUIRegisterEvent> PopUps();

    static int LoopOf(int id);
    int GetLoopLevelID(int id) const override { return LoopOf(id); }
    std::optional<LevelToPlay> FindLevel() const override;
    Vec3 CameraAngles(int level) const override;
    void OnWon(GameManager& game) override;
    UI_Name ShowLost() override { return Show(UI_Name::BossChallengeFailUI); }
    LevelChance Chance() const override;
};

}  // namespace Proj_Tavik
