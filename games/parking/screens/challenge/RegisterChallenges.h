#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// The windows of challenges, bosses and buses.
void RegisterChallenges(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
