// What is worked out from the tables, and questions to them.
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/rewards/RandomReward.h"
#include "shell/widgets/BigNumExtension_M.h"
#include "tests/games/watersort/data/GameTables.h"

namespace DrombPuzzle {
namespace {

std::string Process(const std::string& columns) {
    return R"({"Datas":[{"ProcessID":2001,"useLevelConfig":4,"skinRawIndex":1,)" + columns + "}]}";
}

TEST(ConfigMgr, WorksOutWhatScreensAskFor) {
    LogCapture log;
    GameTables tables(
        {{"NewSkinConfig", R"({"Datas":[{"id":7,"skinType":9},{"id":101,"skinType":1,"rawIndex01":2,"resIndex":1},
                                             {"id":102,"skinType":1,"rawIndex01":1,"resIndex":11},{"id":301,"skinType":2,"resIndex":4},
                                             {"id":302,"skinType":2,"resIndex":4},{"id":303,"skinType":2,"resIndex":5,"unlockType":2}]})"},
         {"PlaxpuzzleLvActivityConfig", ""},
         {"ItemConfig",
          R"({"Datas":[{"ItemID":1,"ItemType":3,"rawIndex01":1},{"ItemID":2,"ItemType":1,"rawIndex01":7}]})"},
         {"SpecialGiftConfig",
          R"({"Datas":[{"id":4,"GiftType":2},{"id":5,"GiftType":1},{"id":6,"GiftType":1},{"id":7}]})"}});
    ConfigMgr& config = ConfigMgr::Instance();
    EXPECT_TRUE(log.Has("Error:读取皮肤配置错误：9:7"));
    EXPECT_EQ(config.bgSkinConfig.Keys(), std::vector<int>{101}) << "the background of the other layout stays out";
    EXPECT_EQ(config.aiRandomHeadResIdList, std::vector<int>{4}) << "free portraits, each picture once";
    EXPECT_EQ(config.plaxpuzzleUnlockLv, INT_MAX) << "no picture puzzles at all";
    EXPECT_EQ(config.mainfunItemSortList, (std::vector<int>{0, 3}))
        << "a prop without a place doesn't write over others";
    EXPECT_EQ(config.coinGiftConfig.At(1)->id, 6);
    EXPECT_EQ(config.AdGiftConfig.Count(), 1u);

    EXPECT_EQ(config.GetDefaultSkinId(config.bgSkinConfig), 0);
    EXPECT_TRUE(log.Has("Error：不存在默认皮肤配置:1"));
    EXPECT_EQ(config.GetCurRankSubConfig(99)->id, 1);
    EXPECT_EQ(config.PlayerInitRank(), 9999);

    EXPECT_EQ(GameFramework::BigNumExtension_M::GetLargeNumStr("1.5K"), "150000") << "the units are the table's";

    const size_t lines = log.Lines().size();
    config.Initialize();
    EXPECT_EQ(log.Lines().size(), lines) << "tables are read once";
}

TEST(ConfigMgr, MissingTablesLeaveAGameThatStarts) {
    std::map<std::string, std::string> none;
    for (const auto& file : std::filesystem::directory_iterator(GameTables::folder)) none[file.path().stem()] = "";
    LogCapture log;
    GameTables tables(none);
    EXPECT_TRUE(log.Has("ProcessDyConfig"));
    EXPECT_EQ(ConfigMgr::Instance().PlayerInitRank(), 0);
    EXPECT_EQ(ConfigHelper::GetRandomRankDownNum(5), 0);
    EXPECT_EQ(ConfigHelper::GetStickResConfig(5), nullptr);
    EXPECT_EQ(GetAIRandomHeadName(), "");
}

ConfigMgr::Table<LevelConfig> Levels(const std::vector<std::pair<int, int>>& idsAndGroups) {
    ConfigMgr::Table<LevelConfig> levels;
    for (const auto& [id, group] : idsAndGroups) levels[id].id = id, levels[id].levelDiffId = group;
    return levels;
}

TEST(ConfigMgr, DrawsChallengeLevelsByGroup) {
    GameTables tables;
    ConfigMgr& config = ConfigMgr::Instance();
    const auto levels = Levels({{1, 5}, {2, 5}, {3, 5}, {4, 8}, {5, 5}});
    const auto drawn = config.RandomListTemp(levels, 3);
    const std::vector<int>& five = drawn.At(5);
    EXPECT_EQ(five.size(), 3u);
    EXPECT_EQ(std::set<int>(five.begin(), five.end()).size(), 3u) << "no level twice";
    EXPECT_EQ(drawn.At(8), std::vector<int>{4}) << "a group that is too small gives all it has";

    std::vector<int> ids = config.GetEveryChallRandomLevelList(Levels({{77, 5}}), {5}, {2});
    std::sort(ids.begin(), ids.end());
    EXPECT_EQ(ids, (std::vector<int>{1, 3, 5})) << "the first table decides";
}

TEST(ConfigMgr, SortsEndlessLevels) {
    GameTables tables;
    ConfigMgr& config = ConfigMgr::Instance();
    ConfigMgr::Table<LevelConfig> levels;
    levels[1].Difficult = 5;
    levels[2].waters.assign(static_cast<size_t>(config.endlessInitCupNum), "1/1/1");
    levels[2].cupWaterNum = config.endlessInitWaterNum;
    for (int times = 0; times < 2; ++times) config.ClassifyEndlessLevelConfig(levels);
    EXPECT_EQ(config.fifLevelConfigsInEndless, std::vector<const LevelConfig*>{levels.Find(1)});
    EXPECT_EQ(config.normalLevelConfigsInEndless, std::vector<const LevelConfig*>{levels.Find(2)});
    EXPECT_EQ(config.initLevelConfigsInEndless, config.normalLevelConfigsInEndless);
}

TEST(ProcessControl, SwitchesFollowTheirColumns) {
    struct Case {
        const char *shows, *columns;
        bool CurProcessData::*field;
        bool on;
    };
    for (const Case& c :
         {Case{"on", R"("isShowRank":1)", &CurProcessData::isShowRank, true},
          Case{"only 1 is on", R"("isShowRank":2)", &CurProcessData::isShowRank, false},
          Case{"speed offer in the settings", R"("isOpenThreeRatioInSet":1)", &CurProcessData::isOpenThreeRatioCtrl,
               true},
          Case{"but not in the level", R"("isOpenThreeRatioInSet":1)", &CurProcessData::isOpenThreeRatioInMainFun,
               false},
          Case{"any endless mode", R"("endlessModelType":2)", &CurProcessData::isOpenEndlessModel, true},
          Case{"names that differ", R"("IsUseNewWarterWave":1)", &CurProcessData::isUseNewWarterWave, true}}) {
        GameTables tables({{"ProcessDyConfig", Process(c.columns)}});
        EXPECT_EQ(ProcessControl::I().curProcessData.*c.field, c.on) << c.shows;
    }
}

TEST(ProcessControl, PicksColumnsAndLevelFiles) {
    struct Case {
        const char* columns;
        int skin, unlock, levels;
    };
    for (const Case& c :
         {Case{R"("skinRawIndex":2,"skinUnLockParam":3)", 12, 23, 4}, Case{R"("skinRawIndex":0)", 0, 0, 4},
          Case{R"("skinRawIndex":4,"isAddStickModelInL":1)", 0, 0, 10}}) {
        GameTables tables(
            {{"ProcessDyConfig", R"({"Datas":[{"ProcessID":2001,"useLevelConfig":4,)" + std::string(c.columns) + "}]}"},
             {"NewSkinConfig", R"({"Datas":[{"id":201,"rawIndex01":11,"rawIndex02":12,"unlockParam03":23}]})"}});
        const ProcessControl& process = ProcessControl::I();
        EXPECT_EQ(process.GetSkinRawIndex(201), c.skin) << c.columns;
        EXPECT_EQ(process.GetSkinUnlockParam(201), c.unlock) << c.columns;
        EXPECT_EQ(process.curLevelConfigType(), c.levels) << c.columns;
        EXPECT_EQ(process.GetSkinRawIndex(5), 0);
    }
}

TEST(ProcessControl, OnlyOneStoreKeepsTheHomeSwitch) {
    using GameFramework::AppSetting;
    for (const auto& [platform, kept] :
         {std::pair{EReleasePlatform::RPGoogle, 1}, std::pair{EReleasePlatform::RPAndroid, 0}}) {
        AppSetting::EPlatformType = platform;
        GameTables tables({{"ProcessDyConfig", Process(R"("isRemoveHomeUI":1)")}});
        EXPECT_EQ(ProcessControl::I().curDyProcessConfig.isRemoveHomeUI, kept);
        EXPECT_EQ(ProcessControl::I().IsGooglePlatform(), kept == 1);
    }
    AppSetting::EPlatformType = EReleasePlatform::None;
}

TEST(ConfigHelper, FindsRows) {
    GameTables tables(
        {{"GuideConfig",
          R"({"Datas":[{"GuideID":1,"GuideStep":1,"GuideStartParam":4},{"GuideID":2,"GuideStep":1,"GuideStartParam":9},
                                           {"GuideID":3,"GuideStep":1,"GuideStartType":1,"GuideStartParam":9,"GuideTargetParam":7}]})"}});
    EXPECT_EQ(ConfigHelper::GetTaskTypeConfigByTaskID(101005)->TaskTypeId, 101);
    EXPECT_EQ(ConfigHelper::GetTaskTypeByRankIndex(99), 101);
    EXPECT_EQ(ConfigHelper::GetStickResConfig(99)->id, 1);
    EXPECT_EQ(ConfigHelper::GetTaskConfig(103, 5)->TaskID, 103002);
    EXPECT_EQ(ConfigHelper::GetTaskConfig(103, 11), nullptr);
    EXPECT_EQ(ConfigHelper::GetNewSkinConfig(0, 101), nullptr) << "a background is no tube";
    EXPECT_EQ(ConfigHelper::GetNewSkinConfig(1, 101)->id, 101);
    struct Case {
        int type, param, target, id;
    };
    for (const Case& c : {Case{0, 3, 0, 1}, Case{0, 5, 0, 2}, Case{0, 10, 0, 0}, Case{1, 5, 7, 3}, Case{1, 5, 8, 0}}) {
        const GuideConfig* row = ConfigHelper::GetGuideConfig(c.type, 1, c.param, c.target);
        EXPECT_EQ(row ? row->GuideID : 0, c.id) << c.type << " " << c.param;
    }
    ProcessControl::I().curProcessData.isOpenPlayerInfo = true;
    RankControl::I().SetPlayerName("Kim");
    EXPECT_TRUE(IsPlayerName("a;Kim"));
    EXPECT_FALSE(IsPlayerName("a;YOU"));
    ProcessControl::I().curDyProcessConfig.isOpenPlayerInfo = 0;
    EXPECT_TRUE(IsPlayerName("a;YOU"));
    EXPECT_FALSE(IsPlayerName("a;You"));
    EXPECT_TRUE(IsPlayerName("我"));
}

TEST(ConfigHelper, DrawsRewards) {
    GameTables tables(
        {{"NormalAwardConfig", R"({"Datas":[{"AwardID":1,"FreeAwards":[{"datas":[0,5,5]},{"datas":[0,9,9,0]}],
                        "ADAwards":[{"datas":[0,1,2,10]}],"BestAward":[0,99,99,1],"BestTime":2}]})"}});
    const std::vector<int> best{0, 99, 99, 1}, plain{0, 1, 2, 10};
    for (int times = 0; times < 20; ++times) {
        const auto withVideo = InitRandomReward(1, true, 3);
        EXPECT_EQ(std::count(withVideo.begin(), withVideo.end(), best), 1);
        EXPECT_EQ(std::count(withVideo.begin(), withVideo.end(), plain), 2);
        for (const auto& reward : InitRandomReward(1, false, 3))
            EXPECT_EQ(reward[1], 9) << "an entry without weight is never drawn";
    }
    EXPECT_TRUE(InitRandomReward(5, true, 3).empty());
    EXPECT_TRUE(InitRandomReward(std::vector<int>{}, true, 3).empty());
}

}  // namespace
}  // namespace DrombPuzzle
