#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// The race's record and its windows.
void RegisterRace(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
