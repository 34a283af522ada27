// How the album of diamonds is kept.
#include <gtest/gtest.h>

#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/diamonds/DiamondPuzzleUIControl.h"

namespace DrombPuzzle {
namespace {

TEST(Diamonds, ChaptersComeBackAsTheyWereSaved) {
    std::vector<std::string> saved{"1+7+event+name+icon+picture+9+2+0/4/8", "1+1+e+n+i+p+4+1+2024.3.7",
                                   "0+icon+picture+16+3"};
    const std::vector<std::string> before = saved;
    DiamondPlaxpuzzleParser album(saved);
    album.ReadDataInfos();
    ASSERT_EQ(album.dataList.size(), 3u);
    const ChapterData_S &half = *album.dataList[0], &done = *album.dataList[1], &locked = *album.dataList[2];
    EXPECT_EQ(half.comLevelNum, 6);
    EXPECT_EQ(half.unlockDiamondNum, 2);
    EXPECT_FALSE(half.IsCom());
    EXPECT_TRUE(done.IsCom());
    EXPECT_EQ(done.GetDayStr_Dot(false), "2024.03.07");
    EXPECT_FALSE(locked.isUnlock);
    EXPECT_EQ(locked.index, 3);
    EXPECT_EQ(locked.plaxpuzzleLevelDataRecords.size(), 16u);
    album.SaveDataInfos();
    EXPECT_EQ(saved, before);
}

TEST(Diamonds, TheChosenTabIsWider) {
    EXPECT_EQ(DiamondPuzzleUIControl::TabPositions(3, 2), (std::vector<float>{0, 184, 440}));
    EXPECT_EQ(DiamondPuzzleUIControl::TabPositions(3, 1), (std::vector<float>{0, 256, 440}));
}

}  // namespace
}  // namespace DrombPuzzle
