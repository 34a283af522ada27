#pragma once

namespace Proj_Sarn {

/// For locks that a video would open.
void ShowAdNotReady();

}  // namespace Proj_Sarn
