#pragma once

namespace GameFramework {

/// Lets every game look for new content before it begins. Once at start-up.
void FillPatchHooks();

}  // namespace GameFramework
