#pragma once

namespace engine {
class ClassRegistry;
}

namespace Proj_Sarn::UI::MainMenu {

/// The game's windows, and what stands in their templates.
void RegisterScreens(engine::ClassRegistry& registry);

}  // namespace Proj_Sarn::UI::MainMenu
