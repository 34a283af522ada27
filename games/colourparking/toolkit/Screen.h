#pragma once
#include "common/game/GameScreen.h"
#include "games/colourparking/toolkit/AudioMediator.h"

namespace Proj_Pelk {

/// A window of this game.
using Screen = CommonGameModule::GameScreen<&AudioMediator::PlayClickAudio>;

}  // namespace Proj_Pelk
