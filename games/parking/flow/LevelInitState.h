#pragma once
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelStates.h"

namespace Proj_Tavik {

/// Has the level's board built, gives the rules its limits and opens the screens of the mode. Left meanwhile, it does
/// nothing more: another level is on its way.
class LevelInitState : public LevelStateBase {
public:
    explicit LevelInitState(GameModeStateBase& mode) : LevelStateBase(mode, LevelState::InitState) {}
    void OnEnter(Machine* machine) override;

protected:
    virtual void Begin();
    virtual void BeforeLoad(const LevelToPlay& level);
    virtual void OnLoaded(const LevelToPlay& level);
    void SetLevel(const LevelToPlay& level);
};

}  // namespace Proj_Tavik
