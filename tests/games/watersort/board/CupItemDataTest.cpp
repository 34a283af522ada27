#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemData.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "tests/games/watersort/data/GameTables.h"

namespace DrombPuzzle {
namespace {

struct CupItemDataTest : testing::Test {
    ~CupItemDataTest() override {
        NormalLevelControl::Drop();
        LevelControl::Drop();
    }
    /// The tube and what the level's record holds of it.
    std::pair<CupItemData, Tube> Read(const std::string& text, int capacity = 4) {
        CupItemData tube;
        tube.index = 2;
        tube.waterDates = text;
        tube.waterNum = capacity;
        tube.InitWaterInfo();
        return {tube, CupCtrl::Instance().levelDataRecoder.GetCupData(2)};
    }
    GameTables tables;
};

TEST_F(CupItemDataTest, ReadsLevelTexts) {
    struct Case {
        const char *shows, *text;
        std::vector<int> slots;
        Tube layers;
    };
    for (const Case& c :
         {Case{"full", "4/1/1/3", {4, 1, 1, 3}, {4, 1, 1, 3}}, Case{"ends at a 0", "2/2/0/5", {2, 2, 0, 0}, {2, 2}},
          Case{"and at 05", "2/05/3", {2, 0, 0, 0}, {2}}, Case{"empty", "#", {0, 0, 0, 0}, {}},
          Case{"nothing", "", {0, 0, 0, 0}, {}}, Case{"one layer", "5", {5, 0, 0, 0}, {5}},
          Case{"more than the level's tubes hold", "3/3/3/3/3", {3, 3, 3, 3, 3}, {3, 3, 3, 3, 3}}}) {
        const auto [tube, record] = Read(c.text);
        EXPECT_EQ(tube.waterInfo, c.slots) << c.shows;
        EXPECT_EQ(record, c.layers) << c.shows;
        EXPECT_TRUE(tube.maskInfo.empty()) << c.shows;
    }
    LogCapture log;
    EXPECT_EQ(Read("1/x/2").first.waterInfo, (std::vector<int>{1, 0, 2, 0}));
    EXPECT_TRUE(log.Has("Error:水量数值x解析错误!!"));
}

TEST_F(CupItemDataTest, ColoursGoRoundWithTheLevels) {
    LevelControl::I().SetCurLevelModelType(LevelModelConst::LevelModelType::NormalModel);
    NormalLevelControl::I().curCirMixParam = 3;
    EXPECT_EQ(Read("10/9/12/1").first.waterInfo, (std::vector<int>{1, 12, 3, 4}));

    NormalLevelControl::I().haveRecord = true;  // kept boards have been shifted already
    const auto [tube, record] = Read("5_1/5_0/7_0/0_0");
    EXPECT_EQ(tube.waterInfo, (std::vector<int>{5, 5, 7, 0}));
    EXPECT_EQ(tube.maskInfo, (std::vector<int>{1, 0, 0, 0}));
    EXPECT_EQ(record, (Tube{5, 5, 7}));
}

}  // namespace
}  // namespace DrombPuzzle
