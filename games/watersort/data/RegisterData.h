#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Makes known what is made by name here: managers of saved records, and the scene's tool object.
void RegisterDataClasses(engine::ClassRegistry& registry);

}  // namespace DrombPuzzle
