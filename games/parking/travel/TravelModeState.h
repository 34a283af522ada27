#pragma once
#include "games/parking/flow/GameModeStates.h"

namespace Proj_Tavik {

/// A station of the journey. Its map lies below the level, and shows again after it.
class TravelModeState final : public GameModeStateBase {
public:
    TravelModeState();

    int GetLoopLevelID(int id) const override;
    std::optional<LevelToPlay> FindLevel() const override;
    void OpenScreens() override;
    void OnWon(GameManager& game) override;
    UI_Name ShowWon() override { return Show(UI_Name::TravelSuccessUI); }
    void GoOn() override;
    void Quit() override;
    void BackToRoad() override;
    void JumpTo(int station) override;

    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;
};

}  // namespace Proj_Tavik
