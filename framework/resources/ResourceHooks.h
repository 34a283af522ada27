#pragma once
#include <string>

namespace GameFramework {

/// Tells the core how to load scenes, tables and templates. Once at start-up.
void FillResourceHooks();

/// After the load of a game's scene: a game that can't be shown leads back to the menu. The loader has said why.
void CheckGameScene(const std::string& scene);

}  // namespace GameFramework
