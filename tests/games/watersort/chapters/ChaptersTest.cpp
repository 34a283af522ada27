// Pictures in pieces, and what the events of chapters keep.
#include <gtest/gtest.h>

#include "games/watersort/chapters/BlockTexture.h"
#include "games/watersort/chapters/ChapterData.h"

namespace DrombPuzzle {
namespace {

TEST(Chapters, PiecesLieWhereTheirTabsReach) {
    struct Case {
        const char* shows;
        Vec2 picture;
        int n, i, j;
        Vec2 shape;
        OutType tabs;
        Vec2 position, size;
    };
    for (const Case& c :
         {Case{"a plain cell", {720, 720}, 3, 1, 2, {120, 120}, OutType::Other, {240, 480}, {240, 240}},
          Case{"tabs on both sides", {720, 720}, 3, 1, 2, {155, 155}, OutType::LeftAndDown, {170, 410}, {310, 310}},
          Case{"one below", {720, 720}, 3, 0, 1, {120, 155}, OutType::Down, {0, 170}, {240, 310}},
          Case{"one to the left", {720, 720}, 3, 2, 0, {155, 120}, OutType::Left, {410, 0}, {310, 240}}}) {
        const PieceRect piece = LayoutPieceRect(c.picture, c.n, c.i, c.j, c.shape, c.tabs);
        EXPECT_LT(Distance(piece.position, c.position), 0.01f) << c.shows;
        EXPECT_LT(Distance(piece.size, c.size), 0.01f) << c.shows;
    }
    for (int n = 2; n <= 7; ++n) EXPECT_EQ(BlockTypes(n).size(), static_cast<size_t>(n * n));
    for (int n : {0, 1, 8}) EXPECT_TRUE(BlockTypes(n).empty());
}

TEST(Chapters, RecordsComeBackAsTheyWereWritten) {
    std::vector<std::string> saved{"57/1", "12/x", "3"};
    CurLevelIndexsInfo levels(saved);
    levels.ReadDataInfos();
    EXPECT_EQ(levels.dataList, (std::vector<LevelCirData>{{57, 1}, {12, 0}, {3, 0}}));
    levels.SaveDataInfos();
    EXPECT_EQ(saved, (std::vector<std::string>{"57/1", "12/0", "3/0"}));

    OrderedMap<int, LevelConfig> table;
    const auto add = [&](int id, int layers, int difficulty, int group) {
        LevelConfig row;
        row.id = id, row.cupWaterNum = layers, row.Difficult = difficulty, row.levelDiffId = group;
        table.Add(id, row);
    };
    add(1, 4, 0, 3), add(2, 5, 5, 3), add(3, 4, 4, 7), add(4, 4, 0, 3);
    std::vector<std::string> counts;
    CirParamRecordInfo groups(counts, table);
    groups.ReadDataInfos();
    EXPECT_EQ(groups.AddLevelDiffCirParam(DiffType::FifWater, 3), 1);
    EXPECT_EQ(groups.AddLevelDiffCirParam(DiffType::FifWater, 3), 2);
    EXPECT_EQ(groups.AddLevelDiffCirParam(DiffType::FifWater, 9), 0) << "an unknown group";
    groups.SaveDataInfos();
    EXPECT_EQ(counts, (std::vector<std::string>{"6-3/0", "5-3/2", "4-7/0"}));
    groups.ReadDataInfos();
    EXPECT_EQ(groups.AddLevelDiffCirParam(DiffType::FifWater, 3), 3);

    ChapterData picture(4);
    picture.drombpuzzleNameKey = "Online_N_04", picture.acticityNameKey = "OnlineActivity_N_01";
    picture.getTimeDateTime = GameFramework::DateTime::Of(2027, 3, 5);
    EXPECT_EQ(picture.RecordGetInfo(), "Online_N_04-4-OnlineActivity_N_01-2027/3/5");
    EXPECT_EQ(picture.GetDayStr_Dot(false), "2027.03.05");

    ChapterData_S album;
    album.plaxpuzzleLevelDataRecords = {{1, 0, true}, {2, 0, false}, {3, 0, false}};
    int open = -1;
    EXPECT_FALSE(album.CheckAllLevelIsCom(open));
    EXPECT_EQ(open, 1);
}

}  // namespace
}  // namespace DrombPuzzle
