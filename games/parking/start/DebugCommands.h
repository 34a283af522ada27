#pragma once

namespace Proj_Tavik {

/// Puts the game's commands into the debug console; none in a released app.
void AddDebugCommands();

}  // namespace Proj_Tavik
