#pragma once
#include "framework/data/BaseConfig.h"

namespace Proj_Quib {

using GameFramework::BaseConfig;

/// Where the cars of a level stand: vectors as "(x,y,z)", or "none" for a car that it doesn't have. A scale of 1 looks
/// to the left, -1 to the right.
struct CarPlaces : BaseConfig {
    std::string YellowCarPos = "none", YellowCarScale = "none", BlueCarPos = "none", BlueCarScale = "none";
    std::string BlackCarPos = "none", BlackCarScale = "none", BlackCarPos1 = "none", BlackCarScale1 = "none";
    std::string BlackCarPos2 = "none", BlackCarScale2 = "none";
    FIELDS(YellowCarPos, YellowCarScale, BlueCarPos, BlueCarScale, BlackCarPos, BlackCarScale, BlackCarPos1,
           BlackCarScale1, BlackCarPos2, BlackCarScale2)
};

/// The cars of a scene, and how long a line may be for three, two and one stars, and at all.
struct LevelConfig : CarPlaces {
    int id = 0;
    double LineLength_3 = 0, LineLength_2 = 0, LineLength_1 = 0, MaxLineLength = 0;
    FIELDS_OF(CarPlaces, id, LineLength_3, LineLength_2, LineLength_1, MaxLineLength)
};

/// Which scene a level number plays.
struct LevelOrderConfig : BaseConfig {
    int id = 0, sceneid = 0;
    FIELDS(id, sceneid)
};

/// A level with a goal of its own: `Condition` lists statistics, `ConditionCount` what each must reach.
struct SpecialLevelConfig : CarPlaces {
    int id = 0;
    std::vector<int> Condition, ConditionCount;
    bool CarNeedMove = true;
    int time = 0;  // seconds
    bool withinTimeToPassLevel = false;
    bool NoColliderLine = false;  // the line destroys the yellow car
    bool NpcCarNeedMove = true;
    FIELDS_OF(CarPlaces, id, Condition, ConditionCount, CarNeedMove, time, withinTimeToPassLevel, NoColliderLine,
              NpcCarNeedMove)
};

/// The look of ten levels in a row; ids from 0 without gaps.
struct LevelSceneBgConfig : BaseConfig {
    int id = 0;
    std::string sceneBgMaterial, mapBgSprite, sceneCameraBackgroundColor, sceneBlockMaterialTexture;
    FIELDS(id, sceneBgMaterial, mapBgSprite, sceneCameraBackgroundColor, sceneBlockMaterialTexture)
};

/// Its type is 1 for cars, 2 for trails; others are pages of the skin screen.
struct SkinConfig : BaseConfig {
    int skinID = 0;
    std::string icon, Icon_Grey;
    int skinUnlockParam = 0;
    FIELDS(skinID, icon, Icon_Grey, skinUnlockParam)

    static constexpr int TypeOf(int skin) { return skin / 1000; }
};
struct CarSkinConfig : BaseConfig {
    int id = 0;
    std::string YellowCarSkin, BlueCarSkin, BlackCarSkin;  // templates
    FIELDS(id, YellowCarSkin, BlueCarSkin, BlackCarSkin)
};
struct CarGasConfig : BaseConfig {
    int id = 0;
    std::string GasName;
    FIELDS(id, GasName)
};

/// The tip after that many restarts; ids from 0.
struct DeadTipConfig : BaseConfig {
    int id = 0, DeadTIme = 0;
    FIELDS(id, DeadTIme)
};

struct AINameConfig : BaseConfig {
    int id = 0;
    std::string en, ja, ko, ru, sp, fr, po, ge, In, It, Ma;
    FIELDS(id, en, ja, ko, ru, sp, fr, po, ge, In, It, Ma)
};
/// Hours that a racer needs for a whole race.
struct AISpeedConfig : BaseConfig {
    int id = 0;
    double aiSpeed = 1;
    FIELDS(id, aiSpeed)
};
struct RaceRankAwardConfig : BaseConfig {
    int id = 0, awardCoinsNum = 0;
    FIELDS(id, awardCoinsNum)
};

struct SettingConfig : BaseConfig {
    int reliveCD = 500;  // hundredths of a second
    int skinUIWatchADReward = 100;
    int levelCompleteNumberInsert = 5, levelCompleteNotSaveNumberInsert = 3;
    double LineZ = 0.6, LineY = 0.12;  // half the depth and half the height of the line
    int CoinNumSpecial = 50;
    bool OpenLineLengthLimit = true, OpenSelectLevel = true;
    bool OpenRace = true;
    int todayCompleteLevelCount = 3, RaceDuration = 24, raceOpenLevel = 10, raceLevelInterval = 10;
    FIELDS(reliveCD, skinUIWatchADReward, levelCompleteNumberInsert, levelCompleteNotSaveNumberInsert, LineZ, LineY,
           CoinNumSpecial, OpenLineLengthLimit, OpenSelectLevel, OpenRace, todayCompleteLevelCount, RaceDuration,
           raceOpenLevel, raceLevelInterval)
};

}  // namespace Proj_Quib
