#pragma once
#include "engine/base/Routine.h"
#include "engine/canvas/Text.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Quib::UI::MainMenu {

/// Coins burst out of the middle and fly to the counter, one for two of them, twenty at most. Copies of `icon`, whose
/// first child is the picture; they go once they have faded. `purse` counts up from what it shows. Ends when most have
/// arrived.
Routine FlyCoins(Ref<SceneObject> icon, Ref<SceneObject> counter, int coins, Ref<Text> purse);

}  // namespace Proj_Quib::UI::MainMenu
