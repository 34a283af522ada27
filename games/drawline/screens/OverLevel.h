#pragma once

namespace Proj_Quib::UI::MainMenu {

/// A window lies over the level that takes the finger for itself, so nobody draws.
bool WindowOverLevel();

}  // namespace Proj_Quib::UI::MainMenu
