#pragma once
#include "games/parking/flow/LevelStates.h"

namespace Proj_Tavik {

/// Finds the level's row, gives the rules its limits, has the board built and opens the screen of the mode. Left
/// meanwhile, it does nothing more: another level is on its way.
class LevelInitState final : public LevelStateBase {
public:
    explicit LevelInitState(Tavik_MineGameModel mode) : LevelStateBase(mode, LevelState::InitState) {}
    void OnEnter(Machine* machine) override;

private:
    /// What a level's row says, in whatever table it stands.
    struct Level {
        int id = 0, file = 0;  // of the row, and what the loader is given
        int steps = 0, seconds = 0;
    };
    std::optional<Level> FindLevel() const;
    std::optional<Level> FindRunningLevel() const;
    void Load(const Level& level);
    void OnNormalLevelLoaded();
    void OnSpecialLevelLoaded(const Level& level);
    void OnRunningLevelLoaded();
    void ShowPlayScreen();
    Routine WaitAndFinishInit();
    void OnPopUpsDone();
};

}  // namespace Proj_Tavik
