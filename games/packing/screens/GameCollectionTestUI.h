#pragma once
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// An empty window to try templates with.
class GameCollectionTestUI : public BaseUI {};

}  // namespace Proj_Sarn::UI::MainMenu
