#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Small windows that any screen may open.
void RegisterPopupClasses(engine::ClassRegistry& registry);

}  // namespace DrombPuzzle
