#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// Records, components, items and screens of the city and of its guide.
void RegisterCity(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
