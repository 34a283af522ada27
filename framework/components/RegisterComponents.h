#pragma once

namespace engine {
class ClassRegistry;
}

namespace GameFramework {

/// The components of core and components that templates and scenes name.
void RegisterComponents(engine::ClassRegistry& registry);

}  // namespace GameFramework
