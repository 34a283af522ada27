#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// The wheel of prizes.
void RegisterDraw(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
