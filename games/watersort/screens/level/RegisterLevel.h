#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Windows and components of the in-level screen, and the looks of liquid. Before the game's templates are read.
void RegisterLevelClasses(engine::ClassRegistry& registry);

}  // namespace DrombPuzzle
