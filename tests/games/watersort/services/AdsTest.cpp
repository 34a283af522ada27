// What online parameters say, and when an ad shows by it.
#include "games/watersort/data/OnLineConfigs.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "tests/games/watersort/board/BoardFixture.h"
#include "tests/games/watersort/data/GameTables.h"

namespace DrombPuzzle {
namespace {

TEST(OnlineValues, ValuesOfTheWrongFormAreHandled) {
    LogCapture log;
    const auto read = [](const char* text) { return ADOnlineConfig("key", text).ReadConfig(); };
    const ADOnlineConfigData whole = read("1_0_7_5_12_20_3");
    EXPECT_TRUE(whole.isOpen);
    EXPECT_FALSE(whole.isOpenRestartInsertAD);
    EXPECT_EQ(whole.evaluateShowLevel, 7);
    EXPECT_EQ(whole.bannerShowLevel, 3);
    EXPECT_EQ(read("1_1_x_5_18_26_5").evaluateShowLevel, 4) << "the built-in number";
    EXPECT_TRUE(log.Has("第3个参数信息格式错误"));
    const ADOnlineConfigData shorter = read("1_1_4_5_18_26");
    EXPECT_FALSE(shorter.isOpen);
    EXPECT_EQ(shorter.insertADShowLevel, 0);

    EXPECT_FALSE(JyvGamingInsertControl("key", "1_3_x_10_20").ReadConfig().isOpen) << "one wrong number closes all";
    for (const auto& [text, open, seconds] : {std::tuple("2500", true, 2.5f),
                                              {"0", true, 0.f},
                                              {"-5", false, 0.f},
                                              {"abc", false, 0.f},
                                              {"", false, 0.f}}) {
        const InsertADOnlineConfigData timed = InsertADOnlineConfig("key", text).ReadConfig();
        EXPECT_EQ(timed.isOpen, open) << text;
        EXPECT_EQ(timed.showInsertT, seconds) << text;
    }
    EXPECT_EQ(JyvLevelListControl("key", "2").ReadConfig().levelTypeIndex, 2);
    EXPECT_EQ(JyvLevelListControl("key", "two").ReadConfig().levelTypeIndex, 0);
}

TEST(OnlineValues, SpacingFollowsTheHighestLevel) {
    GameTables tables;
    const auto gaps = [](const char* text, std::initializer_list<int> levels) {
        ADOnlineConfigData data = ADOnlineConfig("key", text).ReadConfig();
        std::vector<int> found;
        for (int level : levels) {
            data.UpdateShowInsertADGap(level);
            found.push_back(data.showInsertGap);
        }
        return found;
    };
    EXPECT_EQ(gaps("1_0_7_5_12_20_3", {5, 11, 12, 19, 20, 6}), (std::vector<int>{3, 3, 2, 2, 0, 0}))
        << "what is past doesn't come back";
    EXPECT_EQ(gaps("1_0_7_5_20_12_3", {5, 12, 20}), (std::vector<int>{2, 3, 0}));
    EXPECT_EQ(gaps("1_0_7_5_12_12_3", {5, 12}), (std::vector<int>{2, 0}));
}

TEST(OnlineValues, WhatTheProcessFixesComesFirst) {
    const char* row =
        R"({"Datas":[{"ID":1002,"OnlineKey":"K","defaultValue":"1_0_9_9_9_9_9","isOpenOnline01":"1_0_8_8_8_8_8"}]})";
    for (const auto& [online, level] : {std::pair(0, 9), std::pair(1, 8), std::pair(2, 9)}) {
        GameTables tables({{"OnlineValueConfig", row}});
        ProcessControl::I().curDyProcessConfig.isOpenOnline = online;
        const ADOnlineConfigData data = OnLineConfigFactory::GetOnLineConfigData<ADOnlineConfig>();
        EXPECT_EQ(data.insertADShowLevel, level) << online;
        EXPECT_EQ(data.key, "K");
    }
}

/// Levels won one after the other, and after which of them an ad came up.
TEST(Ads, ComeAfterEveryThirdLevel) {
    GameTables tables;
    LogCapture log;
    AdControl& ads = AdControl::I();
    ads.OnInit();
    ads.aDOnlineConfigData = ADOnlineConfig("key", "1_1_40_5_18_26_5").ReadConfig();
    ads.insertAdShowLevel = 5;
    LevelControl& levels = LevelControl::I();
    levels.SetCurLevelModelType(LevelModelConst::LevelModelType::NormalModel);
    std::vector<int> after;
    for (int level = 3; level < 12; ++level) {
        levels.SetCurLevelIndex(level);
        levels.SetCurMaxLevelIndex(level);
        log.Clear();
        ads.ShowInsertAD(false, false);
        if (log.Has("显示结算插屏")) after.push_back(level);
    }
    EXPECT_EQ(after, (std::vector<int>{5, 8, 11}));
    log.Clear();
    ads.ShowInsertAD(true, false);
    EXPECT_TRUE(log.Has("显示重玩插屏"));
    AdControl::Drop();
    LevelControl::Drop();
}

using AdsOnABoard = BoardFixture;

TEST_F(AdsOnABoard, PoursBringOneALevel) {
    Load({{1, 2, 3}, {3}, {2}, {1}});
    level.greatStepNum = 9;
    LevelControl::I().InitStepData();
    AdControl& ads = AdControl::I();
    ads.jyvTimingInsertControlData = JyvTimingInsertControl("key", "1_0_0_0_0_1_1_1").ReadConfig();
    ads.jyvTimingInsertControlData.UpdateShowInsertADGap(1);
    LogCapture log;
    std::vector<bool> shown;
    for (const int target : {1, 2, 3}) {
        Tap(0), Tap(target);
        Run(4);
        log.Clear();
        ads.ShowJyvTimingInsertControlInsertAD();
        shown.push_back(log.Has("显示定时插屏"));
    }
    EXPECT_EQ(shown, (std::vector{true, false, false}));
}

}  // namespace
}  // namespace DrombPuzzle
