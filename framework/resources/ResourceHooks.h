#pragma once

namespace GameFramework {

/// Tells the core how to load scenes, tables and templates. Once at start-up.
void FillResourceHooks();

}  // namespace GameFramework
