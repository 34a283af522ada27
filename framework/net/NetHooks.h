#pragma once

namespace GameFramework {

/// Connects downloads, the game server and the records' road to it with the layers that ask for them. Once at start-up.
void FillNetHooks();

}  // namespace GameFramework
