#pragma once
#include "common/game/GameTables.h"
#include "games/parking/data/LevelRows.h"
#include "games/parking/data/MetaRows.h"
#include "games/parking/data/SettingConfig.h"
#include "games/parking/data/SkinRows.h"

namespace Proj_Tavik {

/// All tables of the game, in the order of their rows, and what is worked out from them at the start.
class ConfigMgr : public CommonGameModule::GameTables<ConfigMgr> {
public:
    ConfigMgr();
    ~ConfigMgr() override;

    // the road of levels
    OrderedMap<int, LevelConfig> dicLevel;
    OrderedMap<int, ChallengeLevelConfig> dicChallengeLevel;
    OrderedMap<int, VChallengeLevelConfig> dicVChallengeLevel;
    OrderedMap<int, HardLevelConfig> dicHardLevel;
    OrderedMap<int, BusChallengeLevelConfig> dicBusChallengeLevel;
    OrderedMap<int, TravelLevelConfig> dicTravelLevel;
    OrderedMap<int, LevelCameraConfig> dicLevelCamera;
    OrderedMap<int, SceneModelConfig> dicSceneModel;
    OrderedMap<int, SceneModelRandomConfig> dicSceneModelRandom;
    // looks
    OrderedMap<int, SkinMallConfig> dicSkinMall;
    OrderedMap<int, SkinMallUnlockGoldConfig> dicSkinMallUnlockGold;
    // activities, tasks, rewards
    OrderedMap<int, BLLActivityConfig> dicBLLActivity;
    OrderedMap<int, BLLTaskConfig> dicBLLTask;
    OrderedMap<int, ChristmasActConfig> dicChristmasAct;
    OrderedMap<int, RoadTripActConfig> dicRoadTripAct;
    OrderedMap<int, GameTaskConfig> dicGameTask;
    OrderedMap<int, SignInConfig> dicSignIn;
    OrderedMap<int, BoxRewardConfig> dicBoxReward;
    OrderedMap<int, RewardPoolConfig> dicRewardPool;
    OrderedMap<int, LuckyRewardConfig> dicLuckyReward;
    OrderedMap<int, PostCardConfig> dicPostCard;
    // other players, the city, guides
    OrderedMap<int, AINameConfig> dicAIName;
    OrderedMap<int, CountryConfig> dicCountry;
    OrderedMap<int, AreaConfig> dicArea;
    OrderedMap<int, DecorateConfig> dicDecorate;
    OrderedMap<int, PatrolConfig> dicPatrol;
    OrderedMap<int, GuideConfig> dicGuide;
    // numbers and switches
    OrderedMap<int, ConstantConfig> dicConstant;
    OrderedMap<int, LargeNumConfig> dicLargeNum;
    OrderedMap<int, ProcesChannelConfig> dicProcesChannel;
    OrderedMap<int, ProcessConfig> dicProcess;
    PubActivitySettingConfig pubActivitySettingConfig;
    SettingConfig settingConfig;
    // nobody's
    OrderedMap<int, BossChallengeLevelConfig> dicBossChallengeLevel;
    OrderedMap<int, LevelGenerateRuleConfig> dicLevelGenerateRule;
    OrderedMap<int, DayTaskConfig> dicDayTask;
    OrderedMap<int, ProductItemConfig> dicProductItem;
    OrderedMap<int, UIMonitorConfigConfig> dicUIMonitorConfig;
    OrderedMap<int, AudioConfig> dicAudio;
    OrderedMap<int, EffectConfig> dicEffect;
    OrderedMap<std::string, MLanguageImageConfig> dicMLanguageImage;

    // --- worked out ---
    /// The skins as everybody reads them. Updated apps may have lost one that the table still has.
    OrderedMap<int, ISkin> dicSkinMallAfterProcessCheck;
    OrderedMap<int, OrderedMap<int, const DecorateConfig*>> area_DecorateDic;  // by area, then by id
    OrderedMap<int, std::vector<const PatrolConfig*>> patrolData_dic;          // by type
    std::vector<const CountryConfig*> countryConfigList;                       // of opponents
    int PlayerCountryId = 0;                                                   // 0 until it is known

    /// The value of a constant, or `otherwise` where the table lacks it.
    int Constant(ConstantConfig::Id id, int otherwise) const;
    /// Null, without a log line, where there is none of that id.
    const ISkin* Skin(int id) const { return dicSkinMallAfterProcessCheck.Find(id); }
    OrderedMap<int, std::string> GetLargNum() const;
    /// Opponents never come from the player's own country.
    void InitCountryRandomList(const std::string& countryCode);

protected:
    void ReadAll() override;

private:
    void FileCountries();
    void FileDecorations();
    void FileSkins();
};

constexpr int RedDotEffect = 15;  // its id in the table of effects

inline const ConfigMgr& Tables() { return ConfigMgr::Instance(); }
inline const SettingConfig& Setting() { return Tables().settingConfig; }

}  // namespace Proj_Tavik
