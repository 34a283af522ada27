#pragma once
#include "games/colourparking/rules/LevelPlan.h"

namespace Proj_Pelk {

class GameSceneBuilder;

/// Reads a level's file and has the board built, behind the dark cover where another level comes.
class LevelLoader : public Object {
public:
    struct LoadLevelSetting {
        bool TransitionsDark = true, TransitionsLight = true;
    };
    using Done = std::function<void()>;
    ~LevelLoader() override;

    /// The newest load wins. A level that can't be played is replaced by the nearest one that can; the log names what
    /// is wrong. `onCameraMoveComplete` runs before `onLoadFinish`.
    void LoadLevel(int levelID, LoadLevelSetting setting, Done onLoadFinish, Done onCameraMoveComplete = {});
    bool levelLoading = false;
    Ref<GameSceneBuilder> sceneBuilder;

private:
    Routine Load(int levelID, LoadLevelSetting setting, Done onLoadFinish, Done onCameraMoveComplete);
    static std::string FilePath(int levelID);
    Later<LevelPlan> Read(int levelID) const;
    RoutineHandle loading;
};

}  // namespace Proj_Pelk
