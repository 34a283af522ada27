#pragma once
#include "common/game/GameTables.h"
#include "games/drawline/data/ConfigRows.h"

namespace Proj_Quib {

/// All tables of the game, in the order of their rows, and its online switches.
class ConfigMgr : public CommonGameModule::GameTables<ConfigMgr> {
public:
    ConfigMgr();
    ~ConfigMgr() override;

    OrderedMap<int, AINameConfig> dicAIName;
    OrderedMap<int, AISpeedConfig> dicAISpeed;
    OrderedMap<int, RaceRankAwardConfig> dicRaceRankAward;
    OrderedMap<int, LevelSceneBgConfig> dicLevelSceneBg;
    OrderedMap<int, LevelConfig> dicLevel;
    OrderedMap<int, LevelOrderConfig> dicLevelOrder;
    OrderedMap<int, CarGasConfig> dicCarGas;
    OrderedMap<int, DeadTipConfig> dicDeadTip;
    OrderedMap<int, CarSkinConfig> dicCarSkin;
    OrderedMap<int, SpecialLevelConfig> dicSpecialLevel;
    OrderedMap<int, SkinConfig> dicSkin;
    SettingConfig settingConfig;
    bool IsBagA = false;          // switches the limit of the line and the choice of levels off
    bool isOpenRace = false;      // online
    bool ShowInsetONline = true;  // online: an interstitial may come with a restart

protected:
    void ReadAll() override;

private:
    void ReadOnlineParams();
};

}  // namespace Proj_Quib
