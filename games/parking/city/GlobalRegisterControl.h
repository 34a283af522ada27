#pragma once
#include "engine/scene/SceneObject.h"
#include "games/parking/street/ShownGame.h"

namespace Proj_Tavik {

/// Leads the player from the street to the city and back.
struct GlobalRegisterControl : ShownGame {
    static inline Ref<SceneObject> tavikCamera, tavikLight, weskelCamera, weskelLight, weskelUIScene;

    /// Once the city's scene stands: finds its parts and hides them.
    static void TakeCity();
    /// Leads over; nobody sees it behind the clouds. One at a time: a wish during a change is ignored.
    static RoutineHandle ChangeGame(GameNameEnum game);
    static bool Changing() { return changing.Running(); }
    /// The player is in the street, as at the start of the game.
    static void Reset();

private:
    static Routine SwitchToParking();
    static Routine SwitchToCity();
    static void ResumeLevel();
    static void SetGameScreensVisible(bool show);
    static void SetReference(Vec2 resolution);
    static void SwapDepths();
    static inline RoutineHandle changing;
};

}  // namespace Proj_Tavik
