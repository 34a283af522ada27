#pragma once

namespace Proj_Quib {

/// Puts the game's commands into the debug console; none in a released app.
void AddDebugCommands();

}  // namespace Proj_Quib
