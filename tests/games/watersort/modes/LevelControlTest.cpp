#include "games/watersort/modes/LevelControl.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/path/NormalLevelControl.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

using Mode = LevelModelConst::LevelModelType;

class LevelControlTest : public testing::Test {
protected:
    LevelControlTest() {
        Log::SetEcho(false);
        Settings().initCoinNum = 100;
        Settings().savePortFillV = 300;
    }
    ~LevelControlTest() override {
        LevelControl::Drop();
        ConfigMgr::Init();
        FreeDestroyedObjects();
        Log::SetEcho(true);
    }
    static SettingConfig& Settings() { return ConfigMgr::Instance().settingConfig; }
    LevelControl& levels = LevelControl::I();
};

TEST_F(LevelControlTest, SavedProgressIsReadInAllItsForms) {
    struct Case {
        const char* shows;
        std::string json;
        int level, highest, coins;
    };
    for (const Case& c :
         {Case{"a new player", "", 1, 1, 100},
          Case{"as it is saved", R"({"curleveIndex":7,"curMaxLevelIndex":9,"coinNum":55})", 7, 9, 55},
          Case{"the highest level is never the lower one", R"({"curleveIndex":12,"curMaxLevelIndex":9,"coinNum":5})",
               12, 12, 5},
          Case{"a damaged record", R"({"curleveIndex":2147483647,"curMaxLevelIndex":2147483647,"coinNum":5})",
               1'000'000'000, 1'000'000'000, 5},
          Case{"an empty purse is filled", R"({"curleveIndex":2,"coinNum":0})", 2, 2, 100},
          Case{"fields of a later release", R"({"curleveIndex":3,"coinNum":8,"news":{"a":[1]}})", 3, 3, 8},
          Case{"the first releases",
               R"({"CurLevelIndex":31,"CurMaxLevelIndex":40,"coinNum":620,"curSavePortCoinNum":12})", 31, 40, 620}}) {
        LevelManager manager;
        manager.UpdateDataCallBack(c.json);
        EXPECT_EQ(manager.data.curleveIndex, c.level) << c.shows;
        EXPECT_EQ(manager.data.curMaxLevelIndex, c.highest) << c.shows;
        EXPECT_EQ(manager.data.coinNum, c.coins) << c.shows;
    }
    LevelManager old;
    old.UpdateDataCallBack(
        R"({"CurLevelIndex":31,"curSavePortCoinNum":12,"isFirstEnterGame":false,"curLevelIsFirstCom":true,)"
        R"("isUnlockThreeRatio":true})");
    EXPECT_EQ(old.data.savePortCoin, 12);
    EXPECT_TRUE(old.data.isOncePassLv);
    EXPECT_TRUE(old.data.isUnlockThreeRatio);
    EXPECT_FALSE(old.data.isFirstEnterGame);

    for (const auto& [json, won] : {std::pair(R"({"wonLevel":500003,"wonMode":7})", std::pair(7, 500003)),
                                    {R"({"wonLevel":12})", {1, 12}},
                                    {R"({"wonLevel":12,"wonMode":2000000000})", {1, 12}}}) {
        LevelManager before;
        before.UpdateDataCallBack(json);
        ASSERT_EQ(before.data.wonLevels.size(), size_t(won.first) + 1) << json;
        EXPECT_EQ(before.data.wonLevels.back(), won.second) << json;
    }
}

TEST_F(LevelControlTest, CoinsAndPiggyBank) {
    levels.SetCurCoinNum(30);
    EXPECT_FALSE(levels.UseCoin(31));
    EXPECT_EQ(levels.CurCoinNum(), 30);
    EXPECT_TRUE(levels.UseCoin(30));
    EXPECT_EQ(levels.CurCoinNum(), 0);
    levels.AddCoin(12);
    EXPECT_EQ(levels.CurCoinNum(), 12);
    levels.SetCurCoinNum(INT_MAX - 1);
    levels.AddCoin(5);
    EXPECT_EQ(levels.CurCoinNum(), INT_MAX) << "no debt for the rich";

    EXPECT_FALSE(levels.AddSavePortCoin(299));
    EXPECT_TRUE(levels.AddSavePortCoin(50));
    EXPECT_EQ(levels.CurSavePortCoinNum(), 300);
}

TEST_F(LevelControlTest, RestartsAreKeptAndLeadToSkipping) {
    ProcessControl::I().curProcessData.isOpenSkipLevel = true;
    Settings().skipLvShowCon = 2;
    levels.SetCurLevelModelType(Mode::NormalModel);
    levels.SetCurLevelIndex(57);
    levels.RecodeCurRestartNum();
    EXPECT_FALSE(levels.CheckIsShowSkip());
    levels.RecodeCurRestartNum();
    levels.SaveRestartNumRecode();
    levels.ReadRestartNumRecode();
    EXPECT_TRUE(levels.CheckIsShowSkip());
    levels.SetCurLevelModelType(Mode::StickLevel);
    EXPECT_FALSE(levels.CheckIsShowSkip()) << "normal levels only";
    ProcessControl::Drop();
}

TEST_F(LevelControlTest, StepsAreCountedWhereTheyAreLimited) {
    LevelConfig row;
    row.greatStepNum = 2;
    row.comStepNum = 3;
    levels.curLevelConfig = &row;
    for (const auto& [mode, counts] :
         {std::pair{Mode::NormalModel, true}, {Mode::EndlessTimeLevel, false}, {Mode::EndgameLevel, false}}) {
        levels.SetCurLevelModelType(mode);
        levels.InitStepData();
        levels.StepOperate(-1);
        EXPECT_EQ(levels.curStep, counts ? 4 : 5) << static_cast<int>(mode);
    }
    levels.SetCurLevelModelType(Mode::NormalModel);
    row.greatStepNum = row.comStepNum = 0;
    levels.InitStepData();
    EXPECT_FALSE(levels.IsOutOfSteps()) << "a level without a limit isn't lost at its start";
}

TEST_F(LevelControlTest, EachModeHasItsFileAndNumber) {
    for (const auto& [type, file] : {std::pair{4, "LevelDConfig"},
                                     {1, "LevelAConfig"},
                                     {16, "EndLessLevelConfig"},
                                     {23, "PlaxpuzzleLevelChallConfig"},
                                     {0, "LevelDConfig"},
                                     {-1, "LevelDConfig"},
                                     {24, "FestivalLevelConfig"},
                                     {25, "LevelDConfig"}})
        EXPECT_EQ(LevelControl::GetLevelConfigABPath(static_cast<LevelConfigType>(type)),
                  std::string("LeveConfigData/Config/") + file + ".bytes")
            << type;

    levels.SetCurLevelIndex(151);
    levels.SetCurLevelModelType(Mode::NormalModel);
    EXPECT_EQ(levels.CurModelLevelIndex(), 151);
    levels.SetCurLevelModelType(Mode::EndlessTimeLevel);
    EXPECT_EQ(levels.CurModelLevelIndex(), -1);
    levels.SetCurModelLevelIndex(5);
    EXPECT_EQ(levels.CurLevelIndex(), 151) << "only the normal mode moves the player on";
    levels.SetCurLevelModelType(static_cast<Mode>(99));
    EXPECT_EQ(levels.CurModelLevelIndex(), 151);
}

TEST_F(LevelControlTest, EveryRoundShiftsColoursAndTubes) {
    for (int id = 1; id <= 8; ++id) ConfigMgr::Instance().dicWaterColor.Put(id, {});
    NormalLevelControl& mode = NormalLevelControl::I();
    mode.curCirMixParam = 3;
    for (const auto& [colour, mixed] : {std::pair{1, 4}, {5, 8}, {6, 1}, {8, 3}})
        EXPECT_EQ(mode.LevelColorMix(colour), mixed) << colour;

    for (int id = 1; id <= 10; ++id) ConfigMgr::Instance().dicLevel.Put(id, {});
    Settings().cirStartLevel = 6;
    const std::vector<std::string> tubes{"1/2", "3/3", "2/1", "#"};
    auto mix = [&](int level) {
        std::vector<std::string> mixed = tubes;
        levels.SetCurLevelIndex(level);
        mode.LevelDataMix(mixed);
        return mixed;
    };
    EXPECT_EQ(mix(10), tubes);
    EXPECT_EQ(mix(11), (std::vector<std::string>{"3/3", "2/1", "1/2", "#"}));
    NormalLevelControl::Drop();
}

}  // namespace
}  // namespace DrombPuzzle
