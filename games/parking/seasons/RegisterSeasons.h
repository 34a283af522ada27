#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// The record, the kinds of tasks and the screens of the seasonal activities.
void RegisterSeasons(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
