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

/// The level files. Each mode reads one; the process table chooses that of the normal levels.
enum class LevelConfigType : int {
    DefaultLevel = 0,
    LevelAConfig = 1,
    LevelBConfig = 2,
    LevelCConfig = 3,
    LevelDConfig = 4,
    LevelEConfig = 5,
    LevelFConfig = 6,
    LevelGConfig = 7,
    LevelHConfig = 8,
    LevelDStepNumConfig = 9,
    LevelDSConfig = 10,
    StickModelLevelDConfig = 11,
    LevelD1Config = 12,
    LevelD2Config = 13,
    LevelD3Config = 14,
    LevelChallConfig = 15,
    LevelEndlessConfig_NoLimt = 16,
    LevelEndlessConfig_Limt = 17,
    OnlineLevelConfig = 18,
    TrophyLevelConfig = 19,
    EndgameLevelConfig = 20,
    StickLevelConfig = 21,
    LipstickLevelConfig = 22,
    PlaxpuzzleLevelChallConfig = 23,
    FestivalLevelConfig = 24
};

}  // namespace DrombPuzzle
