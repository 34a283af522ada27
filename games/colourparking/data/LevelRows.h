#pragma once
#include "framework/data/BaseConfig.h"
#include "games/colourparking/data/GameTypes.h"

namespace Proj_Pelk {

using GameFramework::BaseConfig;

/// One thing on a board that is laid out in cells.
struct LevelGenerateRuleConfig : BaseConfig {
    int id = 0;
    int level_id = 0;
    int model_id = 0;                                   // a `SceneModelConfig`
    std::vector<int> pos;                               // x, y of its cell
    std::string dir;                                    // "right" lies across, all else along z
    std::string bgr_color;                              // "b_g_r", see `ConfigMgr::GetColorId`
    int inverse = 0;                                    // 1: it looks the other way
    int scene_excel_width = 0, scene_excel_height = 0;  // cells of the board; the first row's count
    FIELDS(id, level_id, model_id, pos, dir, bgr_color, inverse, scene_excel_width, scene_excel_height)
};

/// One thing on a board that is laid out freely. The order of the rows is the order in which people come for the cars.
struct LevelGenerateRuleBConfig : BaseConfig {
    int id = 0;
    int level_id = 0;
    int model_id = 0;     // a `SceneModelConfig`
    std::string pos;      // "x;z"
    std::string dir;      // "right" or "up"
    int colorID = 0;      // a `CarColorConfig`
    int isShowColor = 0;  // else it is grey until its way is free
    int inverse = 0;
    std::string rot;  // "x;y;z" in degrees
    FIELDS(id, level_id, model_id, pos, dir, colorID, isShowColor, inverse, rot)
};

struct SceneModelConfig : BaseConfig {
    int model_id = 0;
    int model_tp = 0;  // a SceneModelType
    std::string model_desc;
    std::string model_name;  // template below "Cars/" or "CarPort/"
    int car_size = 0;        // 1 small, 2 middle, 3 long
    int seatCount = 0;
    FIELDS(model_id, model_tp, model_desc, model_name, car_size, seatCount)
    bool IsCar() const { return model_tp == static_cast<int>(SceneModelType::Car); }
    bool IsCarPort() const { return model_tp == static_cast<int>(SceneModelType::CarPort); }
};

struct CarColorConfig : BaseConfig {
    int colorID = 0;
    std::string color;       // "#f2403c"
    std::string colorRange;  // "channel_least_most"
    FIELDS(colorID, color, colorRange)
};

/// A parking spot; the first row is the VIP spot.
struct ParkingCarConfig : BaseConfig {
    int id = 0;
    int unlockType = 0;        // a ParkingUnlockType
    int unlock_condition = 0;  // the level that opens it
    FIELDS(id, unlockType, unlock_condition)
};

struct LevelConfig : BaseConfig {
    int id = 0;
    int reward = 0;       // coins
    int RandomValue = 0;  // percent: how much the line is mixed
    // One entry a car port, in the order of the level's rows, and the same for the belts
    std::vector<int> carCount;
    std::vector<ListArrayInt> carColors, carSizes;
    std::vector<int> ConveyorBeltCarCount;
    std::vector<ListArrayInt> ConveyorBelt_carColors, ConveyorBelt_carSizes;
    FIELDS(id, reward, RandomValue, carCount, carColors, carSizes, ConveyorBeltCarCount, ConveyorBelt_carColors,
           ConveyorBelt_carSizes)
};

}  // namespace Proj_Pelk
