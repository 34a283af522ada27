#pragma once

namespace DrombPuzzle {

struct LevelModelConst {
    enum class LevelModelType : int {
        None = 0,
        NormalModel = 1,
        DairlyChallLevel = 2,
        OnlineTimeLevel = 3,
        NewYearLevel = 4,
        ValentineLevel = 5,
        EndlessTimeLevel = 6,
        EveryChallLevel = 7,
        TrophyChallLevel = 8,
        EndgameLevel = 9,
        StickLevel = 10,
        LipstickLevel = 11,
        PlaxpuzzleLevel = 12
    };
};

}  // namespace DrombPuzzle
