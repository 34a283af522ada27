#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// The rankings.
void RegisterRanks(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
