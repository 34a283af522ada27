#pragma once
#include "common/game/GameTables.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/data/LevelConfig.h"
#include "games/watersort/data/OnlineValues.h"
#include "games/watersort/data/ProcessDyConfig.h"
#include "games/watersort/data/SettingConfig.h"

namespace DrombPuzzle {

/// A number that is drawn by weight.
struct RandomData : RandomObject {
    RandomData(int value = 0, int weight = 0) : RandomObject(weight), Value(value) {}
    int Value;
};

/// All tables of the game, and what is worked out from them once.
class ConfigMgr : public CommonGameModule::GameTables<ConfigMgr> {
public:
    ConfigMgr();
    ~ConfigMgr() override;

    template <class Row>
    using Table = OrderedMap<int, Row>;
    Table<AINameConfig> dicAIName;
    OrderedMap<std::string, MLanguageImageConfig> dicMLanguageImage;
    Table<WorldPlaxpuzzleAConfig> dicWorldPlaxpuzzleA;
    Table<LevelConfig> dicLevel;
    Table<ProcesChannelConfig> dicProcesChannel;
    Table<CountryConfigConfig> dicCountryConfig;
    Table<OnlineValueConfig> dicOnlineValue;
    Table<HeadAINameConfigConfig> dicHeadAINameConfig;
    Table<TrophyLevelDiffConfig> dicTrophyLevelDiff;
    Table<NormalAwardConfig> dicNormalAward;
    Table<AnimaGuideConfig> dicAnimaGuide;
    Table<GuideConfig> dicGuide;
    Table<TaskTypeConfig> dicTaskType;
    Table<TaskConfig> dicTask;
    Table<TaskStickConfig> dicTaskStick;
    Table<DrombPuzzleChapterConfig> dicDrombPuzzleChapter;
    Table<PlaxpuzzleLvActivityConfig> dicPlaxpuzzleLvActivity;
    Table<RankSubConfig> dicRankSub;
    Table<RankSubAConfig> dicRankSubA;
    Table<RankSubBConfig> dicRankSubB;
    Table<UIMonitorConfigConfig> dicUIMonitorConfig;
    Table<LargeNumConfig> dicLargeNum;
    Table<AINameNewConfig> dicAINameNew;
    Table<WheelEvAwardConfig> dicWheelEvAward;
    Table<ProcessDyConfig> dicProcessDy;
    Table<StickResConfig> dicStickRes;
    Table<SpecialGiftConfig> dicSpecialGift;
    Table<NewSkinConfig> dicNewSkin;
    Table<PlayerTitleConfig> dicPlayerTitle;
    Table<TitleStyleConfig> dicTitleStyle;
    Table<CupSizeVConfig> dicCupSizeV;
    Table<ItemConfig> dicItem;
    Table<OnlineLvChapterConfig> dicOnlineLvChapter;
    Table<OnlineLvActivityConfig> dicOnlineLvActivity;
    Table<WaterColorConfig> dicWaterColor;
    SettingConfig settingConfig;
    NewRankSettingConfig newRankSettingConfig;

    // --- worked out; rows point into the tables above ---
    using Skins = OrderedMap<int, const NewSkinConfig*>;
    Skins cupSkinConfig, bgSkinConfig, headSkinConfig, headFrameSkinConfig, comEffectSkinConfig;
    const Skins& SkinsOf(int skinType) const;
    OrderedMap<int, std::vector<const TaskConfig*>> taskConfigs;             // by task type
    OrderedMap<int, const SpecialGiftConfig*> coinGiftConfig, AdGiftConfig;  // by a running number
    std::vector<const LevelConfig*> initLevelConfigsInEndless, fifLevelConfigsInEndless, normalLevelConfigsInEndless;
    int endlessInitWaterNum = 0, endlessInitCupNum = 0;
    std::vector<int> mainfunItemSortList;  // item types of the prop buttons, from left to right
    JyvEnterH5SwiftControlData jyvEnterH5SwiftControlData;
    JyvEnterH5GameNameData jyvEnterH5GameNameData;
    JyvEnterH5GameURLData jyvEnterH5GameURLData;
    JyvEnterH5GameCenterURLData jyvEnterH5GameCenterURLData;
    JyvLevelListControlData jyvLevelListControlData;
    OrderedMap<int, std::vector<int>> wheelRewardDic;                        // award ids by wheel level
    OrderedMap<int, const PlaxpuzzleLvActivityConfig*> unlockPlaxpuzzleDic;  // by unlock level
    int plaxpuzzleUnlockLv = 0;                                              // the lowest of them
    OrderedMap<int, const WorldPlaxpuzzleAConfig*> diamondPlaxpuzzleUnlockDic;
    OrderedMap<int, const AINameConfig*> dicAIName_M;  // the set of names in use
    std::vector<RandomData> countryRandomList, nameRandomList;
    std::vector<int> aiRandomHeadResIdList, aiRandomHeadFrameResIdList;

    /// Sorts the levels of the endless mode's file. The table must outlive their use.
    void ClassifyEndlessLevelConfig(const Table<LevelConfig>& levels);
    /// Ids of all levels of these groups, in random order. The first table that is given decides the groups for good.
    std::vector<int> GetEveryChallRandomLevelList(const Table<LevelConfig>& levels, const std::vector<int>& groups,
                                                  const std::vector<int>& excluded);
    /// For each group up to `count` different levels; take them from the back.
    OrderedMap<int, std::vector<int>> RandomListTemp(const Table<LevelConfig>& levels, int count);

    /// The first skin on its page; 0 with an error line where there is none.
    int GetDefaultSkinId(const Skins& skins) const;
    int GetCurRankSubCount() const;
    /// The band with that key, or band 1; null only without any table.
    const RankSubConfig* GetCurRankSubConfig(int index) const;
    int PlayerInitRank() const;

private:
    OrderedMap<int, std::vector<int>> DairlyChallLevels;  // level ids by difficulty group
    void GroupChallengeLevels(const Table<LevelConfig>& levels);
    void ReadAll() override;
    void ReadTables();
    void WeighPlayers();
    void SortSkins();
    void SortProps();
    void SortRewards();
    void ReadOnlineValues();
    void ChooseLevelFile();
    void FindUnlocks();
};

inline const SettingConfig& Settings() { return ConfigMgr::Instance().settingConfig; }
/// Tables have milliseconds.
constexpr float InSeconds(int milliseconds) { return static_cast<float>(milliseconds) / 1000; }

}  // namespace DrombPuzzle
