#pragma once
#include "games/parking/flow/NormalModeState.h"

namespace Proj_Tavik {

/// Levels that play themselves, for testers: those of the mode that `GameManager::runningGameMode` names.
class RunningLevelModeState final : public NormalModeState {
public:
    RunningLevelModeState();

    int GetLoopLevelID(int id) const override;
    std::optional<LevelToPlay> FindLevel() const override;
    int FileNumber(int level) const override;
    Vec3 CameraAngles(int level) const override;
    void OnSeen() override {}
    void GoOn() override {}

    void OnEnter(Machine* machine) override;

protected:
    LevelInitState* NewInitState() override;
};

}  // namespace Proj_Tavik
