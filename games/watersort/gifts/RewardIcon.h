#pragma once
#include "engine/canvas/Image.h"

namespace DrombPuzzle {

/// Gives an image the picture of a kind of reward, an `ItemType`: coins or a prop. It keeps what it shows for any other.
void ShowRewardIcon(Image* image, int itemType);

}  // namespace DrombPuzzle
