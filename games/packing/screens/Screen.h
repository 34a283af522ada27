#pragma once
#include "common/game/BoardHold.h"
#include "common/game/GameScreen.h"
#include "games/packing/helpers/AudioHelp.h"

namespace Proj_Sarn::UI::MainMenu {

/// A window of the game whose buttons click and give way under the finger.
using Screen = CommonGameModule::GameScreen<&AudioHelp::PlayClickAudio>;

}  // namespace Proj_Sarn::UI::MainMenu
