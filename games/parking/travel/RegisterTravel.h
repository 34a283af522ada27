#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// The journey: its record, map and windows.
void RegisterTravel(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
