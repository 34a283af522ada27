#pragma once
#include "framework/data/BaseConfig.h"

namespace Proj_Tavik {

using GameFramework::BaseConfig;

/// One thing on the board, as a level file has it. The first row carries the size of the board.
struct LevelGenerateRuleConfig : BaseConfig {
    int id = 0;
    int level_id = 0;      // of the layout; from 10000 on a boss's
    int model_id = 0;      // a `SceneModelConfig`
    std::vector<int> pos;  // x, y: cells from 1, y grows toward the player
    std::string dir;       // cars: "right" along x, else along y
    int inverse = 0;       // cars: 1 looks to the left or toward the player
    int wall_length = 0;
    std::string npc_pos_list;  // a walk: "x;y|x;y"
    int scene_excel_width = 0, scene_excel_height = 0;
    FIELDS(id, level_id, model_id, pos, dir, inverse, wall_length, npc_pos_list, scene_excel_width, scene_excel_height)
};

enum class ModelKind : int { Car, Person, Obstacle, WallAcross, WallDown, OtherCar, Barrier };

struct SceneModelConfig : BaseConfig {
    int model_id = 0, model_tp = 0;
    std::string model_desc, model_name;  // the template's
    int car_size = 0;                    // 1 small, 2 middle, 3 large
    FIELDS(model_id, model_tp, model_desc, model_name, car_size)

    ModelKind Kind() const { return static_cast<ModelKind>(model_tp); }
    bool IsCar() const { return Kind() == ModelKind::Car || Kind() == ModelKind::OtherCar; }
};
/// What may stand on an obstacle; one is drawn.
struct SceneModelRandomConfig : BaseConfig {
    int id = 0, model_id = 0;
    std::string model_random_name;
    FIELDS(id, model_id, model_random_name)
};

/// From where the board is seen; a row for each id that the loader is given.
struct LevelCameraConfig : BaseConfig {
    int levelID = 0;
    std::vector<int> camera_pos;
    int camera_field_view = 0;
    FIELDS(levelID, camera_pos, camera_field_view)
};

// The tables of the modes. A limit of 0 is none in normal and boss levels; elsewhere it is lost at once.
struct LevelConfig : BaseConfig {
    int id = 0, reward = 0, skin_value = 0, limit_time = 0, limit_step = 0;
    FIELDS(id, reward, skin_value, limit_time, limit_step)
};
struct ChallengeLevelConfig : BaseConfig {
    int id = 0, load_level_id = 0;
    int level_id = 0;  // the normal level that opens it
    int unlock_coin = 0, unlock_coin_hard = 0, step_limit = 0, reward_coin = 0, reward_coin_hard = 0,
        hard_limit_time = 0;
    FIELDS(id, load_level_id, level_id, unlock_coin, unlock_coin_hard, step_limit, reward_coin, reward_coin_hard,
           hard_limit_time)
};
struct HardLevelConfig : BaseConfig {  // bosses
    int id = 0, loadLevelID = 0, limit_time = 0, limit_step = 0, reward_coin = 0;
    FIELDS(id, loadLevelID, limit_time, limit_step, reward_coin)
};
struct BusChallengeLevelConfig : BaseConfig {
    int id = 0, load_level_id = 0, reward_coin = 0, limit_time = 0;
    FIELDS(id, load_level_id, reward_coin, limit_time)
};
struct TravelLevelConfig : BaseConfig {
    int id = 0, load_level_id = 0, step_limit = 0, limit_time = 0;
    std::vector<float> TargetPos;
    int SpendGold = 0, IsCityStation = 0;
    std::string CountryIconName;
    int Reward = 0;
    std::string LangKey;
    FIELDS(id, load_level_id, step_limit, limit_time, TargetPos, SpendGold, IsCityStation, CountryIconName, Reward,
           LangKey)
};

}  // namespace Proj_Tavik
