// Pictures whose pieces are levels: how they open, are played, kept and shown.
#include <gtest/gtest.h>

#include "games/watersort/chapters/LevelPuzzleUICtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {
namespace {

using Texts = std::vector<std::string>;
using GameFramework::DateTime;

class Plaxpuzzle : public testing::Test {
protected:
    Plaxpuzzle() {
        Log::SetEcho(false);
        for (int id = 1; id <= 6; ++id) {
            LevelConfig level;
            level.id = id;
            level.levelDiffId = id <= 5 ? 1 : 2;  // one level only is hard
            level.cups = {3};
            level.cupWaterNum = 4;
            level.waters = {"1/2/1/2", "2/1/2/1", "#"};
            tables.dicLevel.Put(id, level);
        }
        tables.dicDrombPuzzleChapter.Put(1, Picture(4, "2/10"));
        tables.dicDrombPuzzleChapter.Put(2, Picture(9, "1/60_3/40"));
        event.chapterIDs = {1, 2, 99};
        tables.unlockPlaxpuzzleDic.Add(30, &event);
    }
    ~Plaxpuzzle() override {
        PlaxpuzzleLevelControl::Drop();
        LevelPuzzleUICtrl::Drop();
        LevelControl::Drop();
        ConfigMgr::Init();
        FreeDestroyedObjects();
        Log::SetEcho(true);
    }
    static DrombPuzzleChapterConfig Picture(int pieces, const char* weights) {
        DrombPuzzleChapterConfig row;
        row.levelNum = pieces;
        row.levelWeight = weights;
        return row;
    }
    bool Reach(int level) {
        LevelControl::I().SetCurLevelIndex(level);
        return mode.CheckDrombPuzzleUnlock();
    }

    ConfigMgr& tables = ConfigMgr::Instance();
    PlaxpuzzleLvActivityConfig event;
    PlaxpuzzleLevelControl& mode = PlaxpuzzleLevelControl::I();
    LevelPuzzleUICtrl& page = LevelPuzzleUICtrl::Instance();
};

TEST_F(Plaxpuzzle, OpensAfterItsLevel) {
    for (const auto& [level, opens] : {std::pair{30, false}, {32, false}, {31, true}})
        EXPECT_EQ(Reach(level), opens) << level;
    ASSERT_EQ(mode.Unlocked().size(), 2u) << "a picture that isn't in the table is left out";
    EXPECT_EQ(page.curNeedShowChapterDatas, mode.Unlocked());

    mode.OnNewLevel();
    EXPECT_EQ(mode.Unlocked().size(), 2u) << "the home that they belong to isn't the game's";
}

TEST_F(Plaxpuzzle, PiecesAreLevelsOfTheWantedGroups) {
    ASSERT_TRUE(Reach(31));
    const ChapterData_S &hard = *mode.Unlocked()[0], &easy = *mode.Unlocked()[1];
    ASSERT_EQ(hard.plaxpuzzleLevelDataRecords.size(), 4u);
    for (size_t i = 0; i < 4; ++i) {
        EXPECT_EQ(hard.plaxpuzzleLevelDataRecords[i].realIndex, 6);
        EXPECT_EQ(hard.plaxpuzzleLevelDataRecords[i].cirParam, static_cast<int>(i)) << "the same level looks different";
    }
    for (const PlaxpuzzleLevelDataRecord& piece : easy.plaxpuzzleLevelDataRecords) EXPECT_LE(piece.realIndex, 5);
    EXPECT_EQ(hard.reportLevelIndex, (std::vector<int>{1, 2, 3, 4}));
    EXPECT_EQ(easy.reportLevelIndex.front(), 5);

    mode.curChapterData = mode.Unlocked()[0].get();
    mode.curSPBlockItemIndex = 2;
    EXPECT_EQ(mode.GetLevelReportIndex(), 720003);
    EXPECT_EQ(mode.GetModelLevelConfig()->id, 6);
    Texts tubes{"1", "2", "3", "#"};
    mode.LevelDataMix(tubes);
    EXPECT_EQ(mode.curCirMixParam, 2);
    mode.curChapterData->plaxpuzzleLevelDataRecords[2].realIndex = 77;
    EXPECT_EQ(mode.GetModelLevelConfig()->id, 1) << "its level is missing";
}

TEST_F(Plaxpuzzle, WonPiecesCompleteThePicture) {
    ASSERT_TRUE(Reach(31));
    const PlaxpuzzleLevelControl::Chapter picture = mode.Unlocked()[0];
    mode.curChapterData = picture.get();
    mode.curSPBlockItemIndex = 1;
    for (const auto& [won, next] : {std::pair{1, 0}, {0, 2}, {2, 3}}) {
        mode.ComOneLevel();
        EXPECT_EQ(page.curComLevelBlockIndex, won);
        EXPECT_EQ(mode.curSPBlockItemIndex, next);
    }
    EXPECT_FALSE(page.isChapterComBack);
    EXPECT_TRUE(mode.Complete().empty());
    mode.ComOneLevel();
    mode.ComOneLevel();  // a piece is won once
    EXPECT_TRUE(page.isChapterComBack);
    EXPECT_TRUE(picture->IsCom());
    EXPECT_EQ(mode.Complete(), LevelPuzzleUICtrl::Chapters{picture});
    EXPECT_EQ(mode.Unlocked().size(), 1u);
    EXPECT_GT(picture->getTimeDateTime.Year(), 2000);

    ASSERT_TRUE(Reach(31));
    EXPECT_EQ(page.CurChapter(), mode.Unlocked()[1].get()) << "new pictures are shown, not the last one";
}

TEST_F(Plaxpuzzle, ComesBackAsItWasSaved) {
    PlaxpuzzleLevelData saved;
    saved.curUnlockPlaxpuzzleRecord = {"3+event+icon+2+name+picture+12:7:0:1#40:8:2:0", "", "3+torn",
                                       "x+e+i+1+n+p+a:b:c"};
    saved.getPlaxpuzzleRecord = {"1+event+icon+2+name+picture+1709769600000"};
    saved.cirParamRecords = {"12_0", "40_2"};
    PlaxpuzzleLevelManager record;
    record.UpdateDataCallBack(ToJson(saved));
    const auto& played = record.unlockPlaxpuzzleRecord.dataList;
    ASSERT_EQ(played.size(), 2u) << "what is torn is left out, the others stay";
    EXPECT_EQ(played[0]->LevelNum, 2);
    int open = -1;
    EXPECT_FALSE(played[0]->CheckAllLevelIsCom(open));
    EXPECT_EQ(open, 1);
    EXPECT_EQ(played[0]->plaxpuzzleLevelDataRecords[1].cirParam, 2);
    EXPECT_EQ(played[1]->plaxpuzzleLevelDataRecords[0].realIndex, 0);
    EXPECT_EQ(record.getPlaxpuzzleLevelRecord.dataList[0]->GetDayStr_Dot(false), "2024.03.07");

    record.unlockPlaxpuzzleRecord.SaveDataInfos();
    record.getPlaxpuzzleLevelRecord.SaveDataInfos();
    record.plaxpuzzleCirParamRecords.SaveDataInfos();
    EXPECT_EQ(record.data.curUnlockPlaxpuzzleRecord,
              (Texts{saved.curUnlockPlaxpuzzleRecord[0], "0+e+i+1+n+p+0:0:0:0"}));
    EXPECT_EQ(record.data.getPlaxpuzzleRecord, saved.getPlaxpuzzleRecord);
    EXPECT_EQ(record.data.cirParamRecords, saved.cirParamRecords);
}

TEST_F(Plaxpuzzle, FiveMarksStandAroundTheShownChapter) {
    struct Case {
        int count, shown;
        std::vector<int> window;
    };
    for (const Case& c : {Case{8, 6, {4, 5, 6, 7, 8}}, Case{8, 7, {4, 5, 6, 7, 8}}, Case{8, 2, {1, 2, 3, 4, 5}},
                          Case{8, 4, {2, 3, 4, 5, 6}}, Case{4, 4, {1, 2, 3, 4}}, Case{0, 1, {}}})
        EXPECT_EQ(LevelPuzzleUICtrl::ChapterNodeWindow(c.count, c.shown), c.window) << c.count << ", " << c.shown;
}

TEST_F(Plaxpuzzle, TheAlbumIsSortedByTimeOrNumber) {
    const auto picture = [](int number, int day) {
        const auto chapter = std::make_shared<ChapterData_S>();
        chapter->plaxpuzzleIndex = number;
        if (day) chapter->getTimeDateTime = DateTime::Of(2027, 1, day);
        return chapter;
    };
    auto album =
        LevelPuzzleUICtrl::Album({picture(3, 9), picture(2, 4), picture(1, 9)}, {picture(5, 0), picture(4, 0)});
    const auto numbers = [&](bool byTime) {
        LevelPuzzleUICtrl::SortAlbum(album, byTime);
        std::vector<int> all;
        for (const auto& chapter : album) all.push_back(chapter->isEmpty ? -1 : chapter->plaxpuzzleIndex);
        return all;
    };
    EXPECT_EQ(numbers(true), (std::vector<int>{1, 3, 2, 4, 5, -1}));
    EXPECT_EQ(numbers(false), (std::vector<int>{1, 2, 3, 4, 5, -1}));
}

}  // namespace
}  // namespace DrombPuzzle
