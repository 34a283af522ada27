#pragma once

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Everything of the water-sort game that is made by name: start class, windows, components, saved records.
void RegisterClasses(engine::ClassRegistry& registry);

// Its older rooms; a feature's own are listed by its controller, see Features.cpp.
void RegisterLevelClasses(engine::ClassRegistry& registry);  // the in-level screen, and the looks of liquid
void RegisterHomeClasses(engine::ClassRegistry& registry);
void RegisterResultClasses(engine::ClassRegistry& registry);  // what follows a level
void RegisterPopupClasses(engine::ClassRegistry& registry);   // small windows that any screen may open

}  // namespace DrombPuzzle
