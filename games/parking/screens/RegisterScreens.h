#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// The game's windows, items and what stands on them.
void RegisterScreens(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
