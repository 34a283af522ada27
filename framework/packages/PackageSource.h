#pragma once

namespace GameFramework {

/// Has packages take the place of bundles where they are switched on. Once at start-up.
void FillPackageHooks();

}  // namespace GameFramework
