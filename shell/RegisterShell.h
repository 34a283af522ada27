#pragma once

namespace engine {
class ClassRegistry;
}

/// Makes the components of launcher and game menu known to their scenes. Once at start-up.
void RegisterShellClasses(engine::ClassRegistry& registry);
