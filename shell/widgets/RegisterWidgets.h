#pragma once

namespace engine {
class ClassRegistry;
}

/// Makes the shared widgets known to templates. Once at start-up.
void RegisterWidgetClasses(engine::ClassRegistry& registry);
