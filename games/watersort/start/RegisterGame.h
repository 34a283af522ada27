#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Everything of the water-sort game that is made by name: start class, windows, components, saved records.
void RegisterClasses(engine::ClassRegistry& registry);

}  // namespace DrombPuzzle
