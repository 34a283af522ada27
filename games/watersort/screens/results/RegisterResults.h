#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// What follows a level: won, lost, stuck, or started anew.
void RegisterResultClasses(engine::ClassRegistry& registry);

}  // namespace DrombPuzzle
