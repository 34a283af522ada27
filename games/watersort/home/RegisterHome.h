#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Windows of the home screen, and the lists, pages and layouts that all screens of the game may use. Before the game's
/// templates are read.
void RegisterHomeClasses(engine::ClassRegistry& registry);

}  // namespace DrombPuzzle
