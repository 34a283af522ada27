#pragma once
#include "engine/canvas/Image.h"

namespace DrombPuzzle {

/// Gives an image the picture of a kind of reward, an `ItemType`: coins or a prop. For others it keeps its own.
void ShowRewardIcon(Image* image, int itemType);

}  // namespace DrombPuzzle
