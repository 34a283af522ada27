#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/flow/LevelLoader.h"
#include "games/colourparking/rules/LevelPlan.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/GameSceneBuilder.h"
#include "tests/play/colourparking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

/// Whatever is wrong with a level: the log says it, the nearest one is played, taps work, and the player's level stays
/// his.
TEST(ColourParkingDamage, TheNearestPlayableLevelComes) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ConfigMgr& tables = ConfigMgr::Instance();
    const auto built = [] { return LevelControl::I().levelLoader->sceneBuilder->levelID(); };

    const int last = static_cast<int>(tables.dicLevel.Count()), beyond = last + 1;
    LevelConfig row;
    row.id = beyond;
    tables.dicLevel.Put(beyond, row);
    ASSERT_TRUE(player.GoToLevel(beyond)) << "it has no file";
    EXPECT_EQ(built(), last);
    EXPECT_EQ(player.Level(), beyond);
    EXPECT_NE(player.Errors().find(Format("LevelGenerateRule{0}Config", beyond)), std::string::npos);
    EXPECT_TRUE(player.Solve(2)) << player.Errors();

    ASSERT_TRUE(player.GoToLevel(12));
    tables.dicCarColor.Remove(player.Game().Cars().front()->carColorId);
    ASSERT_TRUE(player.GoToLevel(12)) << "it has a colour that isn't in the table";
    EXPECT_NE(built(), 12);
    EXPECT_LT(std::abs(built() - 12), 5);
    EXPECT_NE(player.Errors().find("unknown colour"), std::string::npos);
    EXPECT_TRUE(player.Solve(2)) << player.Errors();

    tables.dicSceneModel.Find(1)->model_name = "Nothing";
    ASSERT_TRUE(player.GoToLevel(built() + 5)) << "small cars have no template";
    EXPECT_EQ(Player::CompareSeats(), "");
    EXPECT_TRUE(player.Solve(1)) << player.Errors();
}

/// What a file may hold.
TEST(ColourParkingDamage, FilesAreReadOrRefused) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const std::string car =
        R"({"id": 1, "level_id": 5, "model_id": 1, "pos": "1;-9", "colorID": 2, "isShowColor": 1, "rot": "0;90;0"})";
    const auto problem = [](const std::string& text) { return LevelPlan::FromFreeRows(5, text).problem; };
    EXPECT_EQ(problem("\xEF\xBB\xBF {\"Datas\": [" + car + "]}"), "");
    EXPECT_NE(problem(""), "") << "empty";
    EXPECT_NE(problem("{\"Datas\": [" + car), "") << "cut";
    EXPECT_NE(problem("{\"Datas\": []}"), "") << "no cars";
    EXPECT_NE(problem(R"({"Datas": [{"id": 1, "model_id": 77, "colorID": 2}]})"), "") << "unknown model";
    EXPECT_NE(problem(R"({"Datas": [{"id": 1, "model_id": 1, "colorID": 99}]})"), "") << "unknown colour";
    const LevelPlan twice = LevelPlan::FromFreeRows(5, "{\"Datas\": [" + car + "," + car + "]}");
    EXPECT_EQ(twice.things.size(), 1u) << "the same id twice";
    EXPECT_EQ(twice.things[0].position.x, 1);
    EXPECT_EQ(twice.things[0].turn, 90);
    EXPECT_NE(LevelPlan::FromFreeRows(5000, "{\"Datas\": [" + car + "]}").problem, "") << "not in the table of levels";
}

}  // namespace
}  // namespace Proj_Pelk
