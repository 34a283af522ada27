#pragma once
#include "framework/components/ModelVideoBtn.h"

namespace Proj_Sarn {

/// From now on that lock is this one's, and only a video opens it: `played` hears whether it was watched to the end.
/// Where there is none to be had, the player is told.
void LockByVideo(GameFramework::ModelVideoBtn& lock, Delegate<bool> played);

}  // namespace Proj_Sarn
