#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// Everything of this game that is made by name: start class, windows, components, saved records.
void RegisterClasses(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
