#pragma once
#include "engine/base/ClassRegistry.h"

namespace CommonGameModule {

/// Once at the start of the app.
void RegisterCommonClasses(ClassRegistry& registry);

/// Starts statistics, then activities with their tasks and stores, for the game that is starting; called by its
/// pre-loading procedure, after its tables are open and its item manager is there. `beforeActivities` is the place to
/// register the game's own activities and statistics; `done` is called when all stands. Both may come later than the
/// call, when the records come from the cloud. What was started ends with the game.
void StartSharedModules(std::function<void()> beforeActivities = {}, std::function<void()> done = {});

}  // namespace CommonGameModule
