#pragma once
#include "engine/scene/Component.h"

namespace Proj_Pelk {

class GameManager;
class PlayerControl;

/// Plays a level by itself: one car after another, to see whether all get out.
class AutoRun : public Component {
public:
    static AutoRun& Of(GameManager& game);
    void Begin();
    /// In the middle of a board, too.
    void End();
    bool runningLevelComplete = false, runningLevelFail = false;

private:
    Routine Run();
    void Finish(bool failed);
    RoutineHandle run;
};

}  // namespace Proj_Pelk
