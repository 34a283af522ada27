#pragma once
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelInitState.h"

namespace Proj_Tavik {

/// The levels of the player's road, one after the other.
class NormalModeState : public GameModeStateBase {
public:
    NormalModeState();

    int GetLoopLevelID(int id) const override;
    std::optional<LevelToPlay> FindLevel() const override;
    Vec3 CameraAngles(int level) const override;
    /// They stay from level to level.
    void OpenScreens() override;
    void OnWon(GameManager& game) override;
    UI_Name ShowWon() override;
    UI_Name ShowLost() override;
    LevelChance Chance() const override;
    void OnSeen() override;
    void GoOn() override;
    void JumpTo(int level) override;

protected:
    explicit NormalModeState(const ModeFacts& facts) : GameModeStateBase(facts) {}
    LevelInitState* NewInitState() override;
};

/// Shows what is due before the player plays.
class NormalInitState : public LevelInitState {
public:
    using LevelInitState::LevelInitState;

protected:
    void BeforeLoad(const LevelToPlay& level) override { SetLevel(level); }
    void OnLoaded(const LevelToPlay& level) override;

private:
    Routine WaitAndFinishInit();
    void OnPopUpsDone();
};

}  // namespace Proj_Tavik
