#pragma once

namespace Proj_Pelk {

/// Testers' commands; none in a released app.
void AddDebugCommands();

}  // namespace Proj_Pelk
