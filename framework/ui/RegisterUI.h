#pragma once

namespace engine {
class ClassRegistry;
}

namespace GameFramework {

/// The components that templates may use, and the sorting layers in which windows are drawn. Once at start-up.
void RegisterUIClasses(ClassRegistry& registry);

}  // namespace GameFramework
