#pragma once
#include "games/parking/data/LevelRows.h"

namespace Proj_Tavik {

/// From where a board is seen.
struct BoardCamera {
    /// By its row; without one so that the whole board with its roads fills the frame that every screen shows.
    static void Show(const LevelCameraConfig* row, int levelId, int width, int height);
};

}  // namespace Proj_Tavik
