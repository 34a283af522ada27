#pragma once
#include "engine/scene/Component.h"
#include "games/parking/street/ExitSearch.h"

namespace Proj_Tavik {

class GameManager;

/// Plays the level by itself: one car after the other.
class AutoRun : public Component {
public:
    static AutoRun& Of(GameManager& game);
    void Begin();

    bool runningStop = false;  // ends after the car that drives now
    bool runningLevelComplete = false, runningLevelFail = false;

private:
    Routine AutoRunningLevel();
    void Finish(bool failed);
    ExitSearch search;
    RoutineHandle run;
};

}  // namespace Proj_Tavik
