#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Tavik {

/// Everything of this game that is made by name: start class, windows, components, saved records.
void RegisterClasses(engine::ClassRegistry& registry);

// Each room lists its own, in a file of that name.
void RegisterStreet(engine::ClassRegistry& registry);   // the board and all that stands on it
void RegisterScreens(engine::ClassRegistry& registry);  // menu, level, results, and what lies over all of them
void RegisterCity(engine::ClassRegistry& registry);     // and its guide
void RegisterChallenges(engine::ClassRegistry& registry);
void RegisterChest(engine::ClassRegistry& registry);
void RegisterDays(engine::ClassRegistry& registry);
void RegisterDraw(engine::ClassRegistry& registry);
void RegisterRace(engine::ClassRegistry& registry);
void RegisterRanks(engine::ClassRegistry& registry);
void RegisterSeasons(engine::ClassRegistry& registry);
void RegisterSkins(engine::ClassRegistry& registry);
void RegisterTasks(engine::ClassRegistry& registry);
void RegisterToolkit(engine::ClassRegistry& registry);
void RegisterTravel(engine::ClassRegistry& registry);

}  // namespace Proj_Tavik
