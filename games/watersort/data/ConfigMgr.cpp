#include "games/watersort/data/ConfigMgr.h"

#include "framework/tools/BigNumExtension.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/NewSkinConst.h"
#include "games/watersort/data/OnLineConfigs.h"
#include "games/watersort/data/ProcessControl.h"
#include "shell/widgets/BigNumExtension_M.h"

namespace DrombPuzzle {

// Here, as dozens of tables cost the compiler a second in each file that could make or end them.
ConfigMgr::ConfigMgr() = default;
ConfigMgr::~ConfigMgr() = default;

void ConfigMgr::ReadAll() {
    ReadTables();
    endlessInitWaterNum = settingConfig.endlessInitLevelWaterN;
    endlessInitCupNum = settingConfig.endlessInitLevelCupN;

    CLog::Log("开始初始化渠道设置");
    ProcessControl::I().InitChannelData();
    CLog::Log("渠道设置完毕");

    OrderedMap<int, std::string> units;
    auto& readable = GameFramework::BigNumExtension_M::units;
    readable.clear();
    for (const auto& [digits, row] : dicLargeNum) {
        units.Put(digits, row.magName);
        readable.emplace_back(row.magName, digits);
    }
    BigNumExtension::SetBigNumSymbol(units);

    WeighPlayers();
    SortSkins();
    SortProps();
    SortRewards();
    ReadOnlineValues();
    ChooseLevelFile();
    FindUnlocks();
}

void ConfigMgr::ReadOnlineValues() {
    using Factory = OnLineConfigFactory;
    jyvEnterH5SwiftControlData = Factory::GetOnLineConfigData<JyvEnterH5SwiftControl>();
    jyvEnterH5GameURLData = Factory::GetOnLineConfigData<JyvEnterH5GameURL>();
    jyvEnterH5GameNameData = Factory::GetOnLineConfigData<JyvEnterH5GameName>();
    jyvEnterH5GameCenterURLData = Factory::GetOnLineConfigData<JyvEnterH5GameCenterURL>();
    jyvLevelListControlData = Factory::GetOnLineConfigData<JyvLevelListControl>();
}

void ConfigMgr::ReadTables() {
    Read(dicAIName, dicMLanguageImage, dicWorldPlaxpuzzleA, dicLevel, dicProcesChannel, dicCountryConfig,
         dicOnlineValue, dicHeadAINameConfig, dicTrophyLevelDiff, dicNormalAward, dicAnimaGuide, dicGuide, dicTaskType,
         dicTask, dicTaskStick, dicDrombPuzzleChapter, dicPlaxpuzzleLvActivity, dicRankSub, dicRankSubA, dicRankSubB,
         dicUIMonitorConfig, dicLargeNum, dicAINameNew, dicWheelEvAward, dicProcessDy, dicStickRes, dicSpecialGift,
         dicNewSkin, dicPlayerTitle, dicTitleStyle, dicCupSizeV, dicItem, dicOnlineLvChapter, dicOnlineLvActivity,
         dicWaterColor);
    ReadOne(settingConfig);
    ReadOne(newRankSettingConfig);
}

void ConfigMgr::WeighPlayers() {
    const ProcessControl& process = ProcessControl::I();
    const bool inCountry = process.CurRankFlg() == RankFlagType::HeadshotFlgInCountry;
    const bool withInfo = process.curDyProcessConfig.isOpenPlayerInfo == 1;
    for (const auto& [id, row] : dicHeadAINameConfig) {
        // with player pages, one column says who takes part and another how often
        const int takesPart = withInfo ? (inCountry ? row.randomWeigInA_N : row.randomWeigInG_N)
                                       : (inCountry ? row.randomWeigInA : row.randomWeigInG);
        if (process.CurRankFlg() != RankFlagType::CountryFlg && takesPart >= 1)
            nameRandomList.emplace_back(id, withInfo ? row.randomWeigInA : takesPart);
    }
    for (const auto& [id, row] : dicCountryConfig)
        if (row.randomWeight >= 1) countryRandomList.emplace_back(id, row.randomWeight);
    if (withInfo)
        for (auto& [id, row] : dicAINameNew) dicAIName_M.Put(id, &row);
    else
        for (auto& [id, row] : dicAIName) dicAIName_M.Put(id, &row);
}

namespace {
/// By `NewSkinConst::SkinType`.
constexpr ConfigMgr::Skins ConfigMgr::*kinds[] = {&ConfigMgr::cupSkinConfig, &ConfigMgr::bgSkinConfig,
                                                  &ConfigMgr::headSkinConfig, &ConfigMgr::headFrameSkinConfig,
                                                  &ConfigMgr::comEffectSkinConfig};
}  // namespace

const ConfigMgr::Skins& ConfigMgr::SkinsOf(int skinType) const { return this->*kinds[skinType]; }

void ConfigMgr::SortSkins() {
    constexpr int otherLayoutBackground = 11;
    for (const auto& [id, row] : dicNewSkin) {
        if (row.skinType < 0 || row.skinType >= static_cast<int>(std::size(kinds))) {
            CLog::Error(Format("Error:读取皮肤配置错误：{0}:{1}", row.skinType, id));
            continue;
        }
        if (row.skinType == NewSkinConst::bgSkin && row.resIndex == otherLayoutBackground &&
            !ProcessControl::I().isOpenIOS_CSK)
            continue;
        (this->*kinds[row.skinType]).Put(id, &row);
    }
    const auto free = [](const Skins& skins) {
        std::vector<int> pictures;
        for (const auto& [id, row] : skins)
            if (row->unlockType == 0) AddOnce(pictures, row->resIndex);
        return pictures;
    };
    aiRandomHeadResIdList = free(headSkinConfig);
    aiRandomHeadFrameResIdList = free(headFrameSkinConfig);
}

void ConfigMgr::SortProps() {
    mainfunItemSortList.assign(dicItem.Count(), 0);
    for (const auto& [id, row] : dicItem) {
        const auto place = static_cast<size_t>(ProcessControl::I().GetItemRawIndex(&row));
        if (place < mainfunItemSortList.size())
            mainfunItemSortList[place] = row.ItemType;
        else
            CLog::Error("ItemConfig: no place " + ToText(place) + " for prop " + ToText(id));
    }
}

void ConfigMgr::SortRewards() {
    for (const auto& [id, row] : dicTask) taskConfigs[id / 1000].push_back(&row);
    for (const auto& [id, row] : dicSpecialGift) {
        if (row.GiftType == 1) coinGiftConfig.Put(static_cast<int>(coinGiftConfig.Count()), &row);
        if (row.GiftType == 2) AdGiftConfig.Put(static_cast<int>(AdGiftConfig.Count()), &row);
    }
    for (const auto& [id, row] : dicWheelEvAward) wheelRewardDic[row.level].push_back(id);
}

void ConfigMgr::ChooseLevelFile() {
    constexpr int fileBeforeLists = 11, stickFile = 10;
    ProcessControl& process = ProcessControl::I();
    const int list = jyvLevelListControlData.levelTypeIndex;
    if (list >= 1 && list <= 3) process.curDyProcessConfig.useLevelConfig = fileBeforeLists + list;
    if (Switches().isAddStickModelInL) process.curDyProcessConfig.useLevelConfig = stickFile;
}

void ConfigMgr::FindUnlocks() {
    plaxpuzzleUnlockLv = INT_MAX;
    for (const auto& [id, row] : dicPlaxpuzzleLvActivity) {
        unlockPlaxpuzzleDic.Add(row.unlockConLv, &row);
        plaxpuzzleUnlockLv = std::min(plaxpuzzleUnlockLv, row.unlockConLv);
    }
    if (!Switches().isOpenWorldTraActivity) return;
    for (const auto& [id, row] : dicWorldPlaxpuzzleA) diamondPlaxpuzzleUnlockDic.Add(row.unlockConLv, &row);
}

void ConfigMgr::ClassifyEndlessLevelConfig(const Table<LevelConfig>& levels) {
    constexpr int fiveLayers = 5;
    for (auto* list : {&initLevelConfigsInEndless, &fifLevelConfigsInEndless, &normalLevelConfigsInEndless})
        list->clear();
    for (const auto& [id, row] : levels) {
        (row.Difficult == fiveLayers ? fifLevelConfigsInEndless : normalLevelConfigsInEndless).push_back(&row);
        if (static_cast<int>(row.waters.size()) == endlessInitCupNum && row.cupWaterNum == endlessInitWaterNum)
            initLevelConfigsInEndless.push_back(&row);
    }
}

void ConfigMgr::GroupChallengeLevels(const Table<LevelConfig>& levels) {
    if (!DairlyChallLevels.Empty()) return;
    for (const auto& [id, row] : levels) DairlyChallLevels[row.levelDiffId].push_back(id);
}

std::vector<int> ConfigMgr::GetEveryChallRandomLevelList(const Table<LevelConfig>& levels,
                                                         const std::vector<int>& groups,
                                                         const std::vector<int>& excluded) {
    GroupChallengeLevels(levels);
    std::vector<int> ids;
    for (const auto& [group, members] : DairlyChallLevels)
        if (Contains(groups, group))
            for (int id : members)
                if (!Contains(excluded, id)) ids.push_back(id);
    RandomHelper::Shuffle(ids);
    return ids;
}

OrderedMap<int, std::vector<int>> ConfigMgr::RandomListTemp(const Table<LevelConfig>& levels, int count) {
    GroupChallengeLevels(levels);
    OrderedMap<int, std::vector<int>> drawn;
    for (const auto& [group, members] : DairlyChallLevels) drawn.Put(group, RandomHelper::RandomGetNum(members, count));
    return drawn;
}

int ConfigMgr::GetDefaultSkinId(const Skins& skins) const {
    for (const auto& [id, row] : skins)
        if (ProcessControl::I().GetSkinRawIndex(id) == 1) return id;
    CLog::Error(Format("Error：不存在默认皮肤配置:{0}", skins.Count()));
    return 0;
}

namespace {

/// Calls with the band table that the process chose.
template <class F>
auto WithRankBands(const ConfigMgr& tables, F&& use) {
    switch (ProcessControl::I().curDyProcessConfig.rankSubConfig) {
        case 1: return use(tables.dicRankSubA);
        case 2: return use(tables.dicRankSubB);
        default: return use(tables.dicRankSub);
    }
}

}  // namespace

int ConfigMgr::GetCurRankSubCount() const {
    return WithRankBands(*this, [](const auto& bands) { return static_cast<int>(bands.Count()); });
}

const RankSubConfig* ConfigMgr::GetCurRankSubConfig(int index) const {
    return WithRankBands(*this, [index](const auto& bands) -> const RankSubConfig* {
        const auto* band = bands.Find(index);
        return band ? band : bands.Find(1);
    });
}

int ConfigMgr::PlayerInitRank() const {
    const RankSubConfig* last = GetCurRankSubConfig(GetCurRankSubCount());
    return last ? last->areaValue : 0;
}

}  // namespace DrombPuzzle
