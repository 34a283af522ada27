#pragma once

namespace GameFramework {

/// Tells the core how to load out of bundles. Once at start-up.
void FillResourceHooks();

}  // namespace GameFramework
