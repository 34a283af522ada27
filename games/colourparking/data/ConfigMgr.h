#pragma once
#include "common/game/GameTables.h"
#include "games/colourparking/data/ConfigRows.h"
#include "games/colourparking/data/LevelRows.h"

namespace Proj_Pelk {

/// One channel of a sampled colour, and the values that mean a car's colour.
struct CarColor {
    int changeColorId = 0, colorMin = 0, colorMax = 0;
};

/// All tables of the game.
class ConfigMgr : public CommonGameModule::GameTables<ConfigMgr> {
public:
    ConfigMgr();
    ~ConfigMgr() override;

    OrderedMap<int, LevelGenerateRuleConfig> dicLevelGenerateRule;
    OrderedMap<int, LevelGenerateRuleBConfig> dicLevelGenerateRuleB;
    OrderedMap<int, SceneModelConfig> dicSceneModel;
    OrderedMap<int, CarColorConfig> dicCarColor;
    OrderedMap<int, ParkingCarConfig> dicParkingCar;
    OrderedMap<int, LevelConfig> dicLevel;
    OrderedMap<int, CollectionConfig> dicCollection;
    OrderedMap<int, SkinMallConfig> dicSkinMall;
    SettingConfig settingConfig;

    static inline OrderedMap<int, CarColor> CarColorDic;  // by colour; what is known stays while the app runs
    OrderedMap<int, const SceneModelConfig*> CarSizeDic;  // the first car of each size

    /// The car colour of a sampled one, "b_g_r"; -1, with an error line, for none. Of overlapping ranges the last
    /// counts.
    static int GetColorId(const std::string& sampled);

protected:
    void ReadAll() override;

private:
    void InitCarColorDic();
    void InitCarSizeDic();
};

inline const SettingConfig& Setting() { return ConfigMgr::Instance().settingConfig; }

}  // namespace Proj_Pelk
