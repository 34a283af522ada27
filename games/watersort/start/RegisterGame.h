#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Everything of the water-sort game that is made by name: start class, windows, components, saved records.
void RegisterClasses(engine::ClassRegistry& registry);

/// Screens, tubes and parts of windows: what no feature lists.
void RegisterScreenClasses(engine::ClassRegistry& registry);

}  // namespace DrombPuzzle
