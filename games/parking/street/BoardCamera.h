#pragma once
#include "games/parking/data/LevelRows.h"

namespace Proj_Tavik {

/// From where a board is seen.
class BoardCamera {
public:
    /// By its row; without one so that the whole board with its roads fills the frame that every screen shows.
    void Show(const LevelCameraConfig* row, int levelId, int width, int height);

private:
    float ownView = 0;  // the scene's, for rows that say none
};

}  // namespace Proj_Tavik
