#pragma once
#include "games/parking/data/ConfigMgr.h"

namespace Proj_Tavik {

class GameSceneBuilder;

/// Reads a level's file and has the board built, behind a dark screen where another layout comes.
class LevelLoader : public Object {
public:
    struct LoadLevelSetting {
        bool TransitionsDark = true, TransitionsLight = true;
    };
    using Done = std::function<void()>;
    using Rows = std::vector<LevelGenerateRuleConfig>;

    /// Another load that still runs is given up. A level that can't be played is replaced by the nearest one that can;
    /// the log names its file.
    void LoadLevel(int levelID, LoadLevelSetting setting, Done onLoadFinish = {});
    bool levelLoading() const { return running.Running(); }
    Ref<GameSceneBuilder> sceneBuilder;  // since the first load

    static std::string FilePath(int fileNumber);
    /// Leaves out, with a log line each, what can't be placed; empty when nothing is left to play.
    static Rows ReadRows(std::string_view text, const std::string& name);

    ~LevelLoader() override;

private:
    Routine Load(int levelID, LoadLevelSetting setting, Done onLoadFinish);
    Task<Rows> FindRows(int fileNumber);
    RoutineHandle running;
    Rows levelRows;
};

}  // namespace Proj_Tavik
